/*
 * Checks what becomes of the messages and events that the server sends. Send hands events alone to
 * the handler, while ParseImsResponse takes a whole response with messages, events and removals.
 * TriggerEvent then carries out the decisions listed for an event and tells whether any of them
 * took effect. Their popups come up only as the stage runs, so the tests call Run before they look
 * at the active popup. A few tests ask the factory or the name tables directly.
 */
using System.Text.Json.Nodes;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Messaging;

/// <summary>What messages do when an event happens, such as the end of a game.</summary>
public sealed class TriggerTests : IDisposable
{
    private readonly ClientStage _client = new();

    private static BgIMSController Ims => Bg.C.ims;

    /// <summary>
    /// Each test starts in a lobby that is already on the screen, so that popups have a place to
    /// appear.
    /// </summary>
    public TriggerTests()
    {
        SampleLobby.Fill();
        Bg.V.ShowLobby();
        _client.Run(0.5);
        // Without a server, the lobby would wait in vain for goods that were bought on the web.
        Bg.V.GetLobbyQueue().ClearCommandQueue();
    }

    public void Dispose()
    {
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void Popups_of_an_event_come_one_after_the_other()
    {
        // Decision 15 opens the settings and 13 the avatar shop. Decision 8 stands between them
        // and must not hold up the queue.
        Send("""{"7":{"des":[{"id":15},{"id":8},{"id":13}]}}""");
        var heard = 0;
        Ims.OnEventTriggered(7, _ => heard++);
        Assert.True(Ims.TriggerEvent(7, deleteAfterTriggering: true));
        // The first call has deleted the event, so the second finds nothing to do and the listener
        // isn't called again.
        Assert.False(Ims.TriggerEvent(7));
        Assert.Equal(1, heard);
        _client.Run(1);
        Assert.IsType<SettingsPopupNew>(Bg.C.popups.activePopup);
        Bg.C.popups.ClosePopUp();
        _client.Run(1);
        Assert.IsType<AvatarShopPopup>(Bg.C.popups.activePopup);
    }

    [Fact]
    public void The_piggy_bank_opens_where_there_is_one()
    {
        var button = new IMSInteractionZone { ActionsList = [new(BgIMSConsts.ACTION_SHOW_PIGGY, null)] };
        Exception? refused = null;
        // Nothing runs between this call and the assertion, so the refusal has to arrive at once.
        // If it didn't, refused would stay null and the assertion would fail.
        Ims.imsHandler.ValidateAction(button, 0).Catch(error => refused = error);
        Assert.Contains("piggy", refused?.Message);
        (Bg.M.piggy.piggyId, Bg.M.piggy.endDate) = (1, Now.Seconds + 3600);
        // Now there is a piggy bank that ends in an hour, and the decision can open it.
        Send("""{"7":{"des":[{"id":23}]}}""");
        Assert.True(Ims.TriggerEvent(7));
        _client.Run(1);
        Assert.IsType<PiggyPopup>(Bg.C.popups.activePopup);
    }

    /// <summary>
    /// A friend's invitation keeps promotions away until the player has seen it, but their banners stay and work afterwards.
    /// </summary>
    [Fact]
    public void An_invitation_that_waits_takes_no_banners_away()
    {
        Bg.C.playWithFriends.blockPromotionPopups = true;
        // The banner names the offer in its "chn" list, so it is only of use as long as that offer
        // can be shown.
        Ims.ParseImsResponse(
            Read(
                """
                {"ims":{"iZMp":{
                  "offer":{"tId":"PO","src":"gift","acs":[{"aId":18,"dCt":{"gLt":[{"gTe":"C","quy":5}]}}]},
                  "offer-banner":{"mTe":"B","lon":"L1","chn":["offer"],"acs":[{"aId":4}]}
                }}}
                """
            )
        );
        var banner = Ims.imsHandler.GetBanners("L1").Single();
        // The check runs while promotions are held back. It must not take this for a reason to
        // drop the banner.
        Ims.imsHandler.RemoveInvalidBanners([banner]).Done();
        Assert.Equal([banner], Ims.imsHandler.GetBanners("L1"));
        // The player has come back to a game, in which no popup clears the way for the next ones.
        Bg.C.playWithFriends.ShowInvitationOfReconnect();
        Bg.C.goods.LoadCommonBundle();
        // The banner's action must lead to the popup of the offer it names, now that the
        // invitation has been shown.
        Ims.imsHandler.ExecuteAction(banner, 0);
        _client.Run(1);
        Assert.IsType<PromotionPopup>(Bg.C.popups.activePopup);
    }

    [Fact]
    public void What_shows_nothing_leaves_the_player_to_the_caller()
    {
        // Message "unknown" doesn't exist, and decisions 9 and 47 show nothing here. Only 15 could
        // open a popup, and the first call leaves it out.
        Send("""{"4":{"des":[{"id":1,"iZs":["unknown"]},{"id":9},{"id":47},{"id":15}]}}""");
        Assert.False(Ims.TriggerEvent(BgIMSConsts.TRIGGER_INSUFFICIANT_BALANCE, excludeDecisionIds: [15]));
        // While the player is reconnecting, decision 15 doesn't count either, so the result is
        // false without any exclusion.
        Bg.M.lobby.inReconnectMode = true;
        Assert.False(Ims.TriggerEvent(BgIMSConsts.TRIGGER_INSUFFICIANT_BALANCE));
        // As no decision has shown anything, the caller must tell the player about the missing
        // balance by its own popup.
        Ims.HandleInsufficiantBalanceEvent(1_000_000, fifo: false);
        _client.Run(1);
        Assert.IsType<Client.Economy.InsufficientFundsPopup>(Bg.C.popups.activePopup);
        Bg.M.lobby.inReconnectMode = false;
        // With the reconnect mode over, decision 15 takes effect again. This shows that the mode
        // was what had stopped it.
        Assert.True(Ims.TriggerEvent(BgIMSConsts.TRIGGER_INSUFFICIANT_BALANCE));
    }

    [Fact]
    public void An_offer_comes_at_once_even_over_a_popup_that_the_lobby_has_opened()
    {
        Bg.C.goods.LoadCommonBundle();
        Ims.ParseImsResponse(
            Read(
                """
                {"ims":{
                  "iZMp":{"offer":{"tId":"PO","cBn":"L","src":"gift","acs":[{"aId":18,"dCt":{"gLt":[{"gTe":"C","quy":5}]}}]}},
                  "evs":{"4":{"des":[{"id":1,"iZs":["offer"]}]},"7":{"des":[{"id":15},{"id":13}]}}
                }}
                """
            )
        );
        // Puts two popups in line: the settings, which are shown, and the avatar shop, which waits
        // behind them.
        Ims.TriggerEvent(7);
        _client.Run(1);
        Assert.IsType<SettingsPopupNew>(Bg.C.popups.activePopup);
        // The offer must come in front of both of them rather than at the end of the line.
        Ims.HandleInsufficiantBalanceEvent(1_000_000, fifo: false);
        _client.Run(1);
        Assert.IsType<PromotionPopup>(Bg.C.popups.activePopup);
        // Once the offer is left, the avatar shop follows; the settings, which the offer has
        // displaced, don't return.
        Bg.C.popups.activePopup.OnBackButtonClick();
        _client.Run(1);
        Assert.IsType<AvatarShopPopup>(Bg.C.popups.activePopup);
    }

    [Fact]
    public void Another_player_gets_nothing_that_was_meant_for_the_one_before()
    {
        // The first id is set before the event arrives, so the event belongs to player 7 when
        // player 8 takes over.
        Bg.M.player.SetUserId(7);
        Send("""{"1":{"des":[{"id":15}]}}""");
        Assert.True(Ims.imsHandler.HasEvents);
        Bg.M.player.SetUserId(8);
        Assert.False(Ims.imsHandler.HasEvents);
    }

    [Fact]
    public void A_place_keeps_its_latest_banner_and_the_carousel_all_of_them()
    {
        Ims.ParseImsResponse(Read($$$"""{"ims":{"iZMp":{{{Banners("a L1", "b H2", "c L1", "d H2")}}}}}"""));
        // Banner "a" is sent again and so moves behind "c", while "b" is removed. This gives c, a
        // for L1 and leaves only d for H2.
        Ims.ParseImsResponse(Read($$$"""{"ims":{"iZMp":{{{Banners("a L1")}}},"rIZs":["b"]}}"""));
        Assert.Equal(["c", "a"], Ims.imsHandler.GetBanners("L1").Select(banner => banner.Id));
        Assert.Equal(["d"], Ims.imsHandler.GetBanners("H2").Select(banner => banner.Id));
        // The messages are an empty array here instead of an object. The removals in the same
        // response must still be carried out.
        Ims.ParseImsResponse(Read("""{"ims":{"iZMp":[],"rIZs":["a","d"]}}"""));
        Assert.Equal(["c"], Ims.imsHandler.GetBanners("L1").Select(banner => banner.Id));
        Assert.Empty(Ims.imsHandler.GetBanners("H2"));
    }

    /// <summary>
    /// The rows show what takes precedence. RW makes a raffle popup even with a bundle as source,
    /// while RS with such a source makes a bundle popup. B79 is a promotion with one offer and an
    /// action with a template when it has none.
    /// </summary>
    [Theory]
    [InlineData("RW", "a.bundle", 1, BgIMSFactory.BgIMSPopupType.RafflePO)]
    [InlineData("RS", "a.bundle", 1, BgIMSFactory.BgIMSPopupType.Bundle)]
    [InlineData("OT5", "", 1, BgIMSFactory.BgIMSPopupType.DiceQuest)]
    [InlineData("OT1", "", 1, BgIMSFactory.BgIMSPopupType.OpenTable)]
    [InlineData("", "", 1, BgIMSFactory.BgIMSPopupType.Action)]
    [InlineData("B79", "", 1, BgIMSFactory.BgIMSPopupType.Promotion)]
    [InlineData("B79", "", 0, BgIMSFactory.BgIMSPopupType.ActionWithTemplate)]
    public void The_template_tells_the_kind_of_popup(
        string template,
        string source,
        int offers,
        BgIMSFactory.BgIMSPopupType type
    ) =>
        Assert.Equal(
            type,
            BgIMSFactory.ResolveIMSPopupType(
                new()
                {
                    TemplateId = template,
                    Source = source,
                    DynamicContent = new([.. Enumerable.Repeat(new JsonObject(), offers)], [], []),
                }
            )
        );

    [Theory]
    [InlineData("PO", "gift", true)]
    // Pictures, bundles and wheels wait for their turn, since they only work as the active popup.
    [InlineData("", "gift", false)]
    [InlineData("FBB", "gift.bundle", false)]
    [InlineData("RW", "gift", false)]
    public void Only_offers_lie_on_a_lounge(string template, string source, bool isInside)
    {
        Bg.C.goods.LoadCommonBundle();
        var lounge = new Node("lounge").Add(new Lounge());
        Bg.C.popups.DisplayPopup(lounge, PopupDisplayMode.ShowAndRemove);
        _client.Run(0.2);
        var wedges = string.Join(',', Enumerable.Repeat("""[{"gTe":"C","quy":5}]""", 12));
        // All four cases get the same content, so only template and source can make the
        // difference. The spaces between the last braces are needed, since two in a row would be
        // read as the end of an inserted value.
        var offer = Read($$"""{"aId":1,"dCt":{"gLt":[{"gTe":"C","quy":5}],"gSLt":[{{wedges}}] } }""");
        var zone = new JsonObject
        {
            ["tId"] = template,
            ["src"] = source,
            ["acs"] = new JsonArray(offer),
        };
        Ims.ParseImsResponse(new() { ["ims"] = new JsonObject { ["iZMp"] = new JsonObject { ["offer"] = zone } } });
        Send("""{"7":{"des":[{"id":1,"iZs":["offer"]}]}}""");
        Assert.True(Ims.TriggerEvent(7));
        _client.Run(1);
        Assert.Same(lounge, Bg.C.popups.activePopup);
        // The search finds the lounge itself, so 2 means that the offer lies inside it. In the
        // other cases the lounge is alone, and the queue count of 2 takes in the lounge and the
        // popup that waits.
        Assert.Equal(isInside ? 2 : 1, lounge.Node.FindAll<BgPopupBase>().Count);
        if (isInside)
        {
            lounge.Node.Find<PromotionPopup>()!.Close();
            _client.Run(0.5);
            Assert.Same(lounge, Bg.C.popups.activePopup);
        }
        else
            Assert.Equal(2, Bg.C.popups.queueCount);
    }

    [Fact]
    public void Each_wheel_keeps_its_own_prizes()
    {
        Bg.C.goods.LoadCommonBundle();
        Bg.C.popups.DisplayPopup(() => Ims.imsFactory.CreateImsPopup(Wheel(5000), 0), PopupDisplayMode.ShowAndRemove);
        // The second wheel, of 70 coins, is checked before the first one has been drawn. If they
        // shared their prizes, the title would show the later sum instead of 5,000.
        BgIMSFactory.ValidateRafflePOPopup(Wheel(70)).Done();
        _client.Run(1);
        var title = Bg.C.popups.activePopup!.Node.Descendant("titleTextRight")!.Get<TextField>()!.text;
        Assert.Contains("5,000", title);

        // All twelve wedges have the same prize, so the sum in the title doesn't depend on the
        // order of the wedges.
        static IMSInteractionZone Wheel(int coins)
        {
            var wedges = string.Join(',', Enumerable.Repeat($$"""[{"gTe":"C","quy":{{coins}}}]""", 12));
            return new()
            {
                TemplateId = "RW",
                Source = "gift",
                DynamicContent = new([Read($$"""{"gSLt":[{{wedges}}]}""")], [], []),
            };
        }
    }

    [Fact]
    public void The_log_names_decisions_and_actions()
    {
        Assert.Equal("ACTION_CLAIM_BONUS", BgIMSConsts.GetActionName(18));
        // This action is declared in IMSController, and BgIMSConsts gives null instead of a name
        // for it.
        Assert.Null(BgIMSConsts.GetActionName(IMSController.ACTION_DIRECT_BUY));
        Assert.Equal("DECISION_SHOW_SETTING", BgIMSConsts.GetDecisionName(15));
    }

    private static void Send(string events) => Ims.imsHandler.ParseEvents(Read(events));

    /// <summary>
    /// Turns words such as "a L1" into a banner with the id a for the place L1. The result is a
    /// whole JSON object as text, braces included, to be put into a larger response.
    /// </summary>
    private static string Banners(params string[] banners) =>
        new JsonObject(
            banners
                .Select(banner => banner.Split(' '))
                .Select(words =>
                    KeyValuePair.Create(
                        words[0],
                        (JsonNode?)Read($$"""{"mTe":"B","lon":"{{words[1]}}","acs":[{"aId":22}]}""")
                    )
                )
        ).ToJsonString();

    private static JsonObject Read(string json) => JsonNode.Parse(json)!.AsObject();

    /// <summary>
    /// Agrees to every template, so when a popup stays outside, it isn't the lounge that has
    /// refused it.
    /// </summary>
    private sealed class Lounge : BgPopupBase, IOpenPopupInsideFeature
    {
        public bool ShouldOpenPopupInsideFeature(string templateId) => true;
    }
}
