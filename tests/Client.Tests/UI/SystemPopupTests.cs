using Kestrune.Client.Core;
using Kestrune.Client.UI;

namespace Kestrune.Client.Tests;

/// <summary>Each notice of the system in its place, with its texts.</summary>
public sealed class SystemPopupTests : IDisposable
{
    private static readonly Dictionary<string, Func<BgPopupBase>> Scenes = new()
    {
        ["disconnect"] = () => DisconnectPopup.Create(),
        ["no-connection"] = () => NoConnectionPopup.Create(),
        ["maintenance"] = () => MaintenancePopup.Create(),
        ["other-device"] = () => OtherDeviceConnectedPopup.Create(),
        ["in-the-store"] = () => ConnectedFromStorePopup.Create(),
        ["inactivity"] = () => InactivityPopup.Create(),
        ["error"] = () => ErrorPopup.Create(),
        ["country"] = () =>
            ErrorPopup.Create(new("Sorry", false, "The game is not available in your country", false, false)),
        ["new-version"] = () => UpdateVersionPopup.Create(force: false),
        ["new-version-forced"] = () => UpdateVersionPopup.Create(force: true),
        ["message"] = () => MessagePopup.Create(Bg.M.text.GetText("lobby quit msg"), 2, () => { }),
        ["message-alone"] = () => MessagePopup.Create("an error occured. Please try again later."),
        ["get-ready"] = () => PreloaderPopup.Create(),
    };

    private readonly ClientStage _client = new();

    public static TheoryData<string> Names => [.. Scenes.Keys];

    public void Dispose() => _client.Dispose();

    [Theory]
    [MemberData(nameof(Names))]
    public void A_notice_says_what_a_person_needs_to_know(string name)
    {
        var popup = Scenes[name]();
        Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        _client.Run(1);
        _client.Save("popup-" + name);

        Assert.Empty(_client.Problems);
        Assert.Same(popup, Bg.C.popups.activePopup);
        Assert.All(
            popup.Node.FindAll<Label>().Where(label => label.Node.Parent!.Get<CloseButton>() == null),
            label => Assert.NotEqual("", label.Text)
        );
    }
}
