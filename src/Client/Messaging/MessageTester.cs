using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>Cheats that let the server send any message, or make any decision.</summary>
[CheatClass("Messages")]
public sealed class MessageTester : FeatureTester<MessageTester>
{
    private const string Folder = "admin/messages";

    /// <summary>The number of an occasion that never arises by itself: only these cheats cause it.</summary>
    private const int Rehearsed = 99;

    private RestClient _client = null!;

    /// <summary>Shows the popup of a message by its name on the server, even if this player wouldn't get it.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void Show(string message) => Decide(BgIMSConsts.DECISION_SHOW_POPUPS, message, "");

    /// <summary>Lets the server make the decision with this number. Some decisions need a message, some a value.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void Decide(int decision, string message, string value) =>
        Send(
            "decide",
            new()
            {
                ["decision"] = decision,
                ["message"] = message,
                ["value"] = value,
            },
            () => Bg.C.ims.TriggerEvent(Rehearsed, deleteAfterTriggering: true)
        );

    /// <summary>
    /// Places a banner for an hour. A click on the banner carries out the action with this number. The place "L1" is the lobby's
    /// carousel, and "H2" that of a sale, which can also open by itself at a table.
    /// </summary>
    [CheatMethod(ClosesPanel = true)]
    public void PlaceBanner(int action, string value, string place = BgIMSConsts.BANNER_CAROUSLE) =>
        Send(
            "placeBanner",
            new()
            {
                ["action"] = action,
                ["value"] = value,
                ["place"] = place,
            }
        );

    /// <summary>Sends this player a message that only some players get, such as the wheel of the weekend.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void Include(string message) => Send("include", new() { ["message"] = message });

    /// <summary>Shows the picture or view that the message service has under a name, such as one for a good.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void ShowVisual(string name) =>
        Bg
            .C.ims.LoadBannerVisual(name)
            .Then(visual => visual ?? throw new FileNotFoundException("there is none of this name"))
            .Done(visual => Show(visual), error => Bg.ReportError($"{name}: {error.Message}"));

    /// <summary>
    /// Logs which parts the game recognises in the popup on the screen by the names of their nodes, for those who draw such views.
    /// </summary>
    [CheatMethod]
    public static void LogParts()
    {
        if (Bg.C.popups.activePopup is not { } popup)
            return;
        var view = new PromoViewReferences(popup.Node);
        IEnumerable<object> parts = [.. view.tables, .. view.namedActions, .. view.legend?.items ?? []];
        Bg.Report($"{popup.Node.Name}:\n{view.GetLog()}{string.Join('\n', parts.Select(Reflections.ToString))}");
    }

    /// <summary>Turns on sample adverts, and the messages that give rewards for them.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void BringAdverts()
    {
        if (!Bg.C.videoAds.isSupportedPlatform)
            Bg.C.videoAds.Init(new SampleAdverts());
        Include("video");
        Include("piggy-video");
        foreach (var pass in Bg.C.battlepass.model.planTypes)
            Include($"pass-video-{pass}");
        Include("prison-video");
    }

    /// <summary>Lets the service send the messages of another day of this year.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void SetDate(int month, int day) =>
        Send(
            "setDate",
            new() { ["month"] = month, ["day"] = day },
            () =>
                Bg.M.lobby.GiftsCalendarStartDate = (int)(
                    Now.Seconds - (day - 1) * Bg.M.lobby.GiftsCalendarDayLengthInSeconds
                )
        );

    protected override void OnCreate()
    {
        _client = Node.Add<RestClient>();
        _client.baseUrl = Bg.M.comms.url.restCheatsHost;
    }

    private static void Show(BannerLoadResult visual) =>
        EmptyPopup
            .CreateAsync()
            .Done(popup =>
            {
                if (visual.IsTemplate)
                    visual.LoadedTemplate!.Create(popup.container);
                else
                    popup.container.Add<Picture>().Sprite = visual.LoadedSprite;
                Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
            });

    private void Send(string command, JsonObject values, Action? onMessages = null)
    {
        _client.Login_token = Bg.M.player.token;
        _client
            .SendRequest(command, values, signRequest: true, Folder)
            .Then(_ => Bg.C.ims.RequestEventData((BgIMSController.EventDataRequestId)Rehearsed))
            .Done(() => onMessages?.Invoke(), error => Bg.ReportError($"{command}: {error.Message}"));
    }
}
