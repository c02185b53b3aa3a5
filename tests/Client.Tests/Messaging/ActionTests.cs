/*
 * Checks where an action number leads, which template a promotion gets, and what a button without
 * a target does. Each test runs on a fresh client that already shows a filled lobby. Actions go
 * through the handler twice, first to be validated and then to be executed, and the outcome is
 * read from the popup that is active afterwards.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Messaging;

/// <summary>Where the buttons of messages, and the decisions of the message service, lead.</summary>
public sealed class ActionTests : IDisposable
{
    private readonly ClientStage _client = new();

    private static BgIMSHandler Handler => Bg.C.ims.imsHandler;

    public ActionTests()
    {
        SampleLobby.Fill();
        Bg.V.ShowLobby();
        _client.Run(0.5);
        // Drops the commands still waiting in the lobby's queue, so that the popup a test finds
        // comes from its own action.
        Bg.V.GetLobbyQueue().ClearCommandQueue();
    }

    public void Dispose()
    {
        _client.Dispose();
        // Read only after the client is disposed, so problems reported during its shutdown fail
        // the test too.
        Assert.Empty(_client.Problems);
    }

    /// <summary>
    /// An empty popup means that none opens, and an empty refusal that validation passes. The two
    /// are independent: ACTION_OPEN_C4P_INFO_POPUP is refused and still opens its popup when
    /// executed.
    /// </summary>
    [Theory]
    [InlineData(BgIMSConsts.ACTION_SHOW_SETTING, "SettingsPopupNew")]
    [InlineData(BgIMSConsts.ACTION_SHOW_TROPHY_RING, "TrophiesPopup")]
    [InlineData(BgIMSConsts.ACTION_OPEN_C4P_INFO_POPUP, "CoinsForPointsInfoPopup", "No ACTION_OPEN_C4P_INFO_POPUP")]
    [InlineData(BgIMSConsts.ACTION_CLAIM_REWARDED_VIDEO, "UnavailableRewardPopup", "Video Ad unsupported platform")]
    [InlineData(BgIMSConsts.ACTION_OPEN_MILESTONE, "", "only another message leads there")]
    [InlineData(BgIMSConsts.ACTION_SHOW_DICE_LOUNGE, "", "No Running diceQuest found yet recevied")]
    [InlineData(BgIMSConsts.ACTION_OPEN_INVENTORY, "", "No album for ims show collectibles")]
    [InlineData(5, "", "[")]
    public void An_action_opens_its_screen_and_says_when_it_cant(int action, string popup, string refusal = "")
    {
        var zone = new IMSInteractionZone { ActionsList = [new(action, new("code"))] };
        var reason = "";
        // The client doesn't run between this call and the check, so a refusal must reach `Catch`
        // at once.
        Handler.ValidateAction(zone, 0).Catch(error => reason = error.Message).Done();
        Assert.StartsWith(refusal, reason, StringComparison.Ordinal);
        // Every text starts with an empty one, so the check above can't notice an unexpected
        // refusal. This one does.
        Assert.Equal(refusal == "", reason == "");
        Handler.ExecuteAction(zone, 0);
        _client.Run(1);
        Assert.Equal(popup, Bg.C.popups.activePopup?.GetType().Name ?? "");
    }

    /// <summary>
    /// Groups 0 and 2 look in `promotions/`, group 5 in `promotions/many/`. A name counts without
    /// its extension, so `PO.xml` isn't found although `PO` is.
    /// </summary>
    [Theory]
    [InlineData(0, "BO", "promotions/BO")]
    [InlineData(3, "BO", "no template asset with group:3 name:BO")]
    [InlineData(2, "PO", "promotions/PO")]
    [InlineData(5, "PO", "promotions/many/PO")]
    [InlineData(6, "PO", "no template asset with group:6 name:PO")]
    [InlineData(-1, "PO", "no template asset with group:-1 name:PO")]
    [InlineData(0, "PO.xml", "no template asset with group:0 name:PO.xml")]
    public void The_number_of_offers_decides_about_the_template(int group, string name, string found)
    {
        var template = PromotionPopup.GetTemplateAsset(group, name);
        Assert.Equal(found, template.value?.path ?? template.error!.Message);
        Assert.Equal(template.isSuccess, template.value?.Get() != null);
    }

    [Fact]
    public void A_message_whose_button_leads_nowhere_closes()
    {
        var popup = Bg.assets.templates.promotionPopup.Instantiate<PromotionPopup>();
        Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        _client.Run(1);
        // The zone is the one the popup has straight from its template, as no message has filled
        // it.
        Handler.ExecuteAction(popup.iZone, 0);
        _client.Run(1);
        Assert.Null(Bg.C.popups.activePopup);
    }
}
