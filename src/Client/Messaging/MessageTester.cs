using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>Has the server send any message, or decide anything that a message can lead to.</summary>
[CheatClass("Messages")]
public sealed class MessageTester : FeatureTester<MessageTester>
{
    private const string Folder = "admin/messages";

    /// <summary>The occasion that only testers have.</summary>
    private const int Rehearsed = 99;

    private RestClient _client = null!;

    /// <summary>Shows the popup of a message by its name in the server's plan, whoever gets it otherwise.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void Show(string message) => Decide(BgIMSConsts.DECISION_SHOW_POPUPS, message, "");

    /// <summary>Any other decision by its number; some are about a message, some have a value.</summary>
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

    /// <summary>A banner in the lobby whose click does what an action of this number does.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void PlaceBanner(int action, string value) =>
        Send("placeBanner", new() { ["action"] = action, ["value"] = value });

    /// <summary>Messages that only some players get, such as the wheel of the weekend, with their banners.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void Include(string message) => Send("include", new() { ["message"] = message });

    /// <summary>A picture or a view that the message service has under a name, such as one for a good.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void ShowVisual(string name) =>
        Bg
            .C.ims.LoadBannerVisual(name)
            .Then(visual => visual ?? throw new FileNotFoundException("there is none of this name"))
            .Done(visual => Show(visual), error => Bg.ReportError($"{name}: {error.Message}"));

    /// <summary>Adverts as whoever brings them would show them, and what is given for them.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void BringAdverts()
    {
        Bg.C.videoAds.Init(new SampleAdverts());
        Include("video");
        Include("piggy-video");
        foreach (var pass in Bg.C.battlepass.model.planTypes)
            Include($"pass-video-{pass}");
        Include("prison-video");
    }

    /// <summary>Messages are those of another day of this year.</summary>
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
