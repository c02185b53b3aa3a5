/*
 * Shows the popup against a local HTTP listener and follows its title: "NO CONNECTION" at first,
 * "NO RESPONSE" once the monitored address answers, and "NO CONNECTION" again after the listener
 * has closed.
 */
namespace Kestrune.Client.Tests;

/// <summary>The popup that says whether the internet or only the server can't be reached.</summary>
public sealed class NoConnectionTests
{
    [Fact]
    public void The_popup_tells_whether_the_server_or_the_internet_is_missing()
    {
        var (page, address) = LocalHttp.Listen();
        var settings = new InitParams { connection = new() { monitorUrl = $"{address}/" } };
        using var client = new ClientStage(settings: settings);
        var popup = NoConnectionPopup.Create();
        Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        client.Run();
        Assert.Equal("NO CONNECTION", Title());

        // One call of BeginGetContext accepts one request, which is answered with an empty
        // response; that is enough to change the title.
        page.BeginGetContext(request => page.EndGetContext(request).Response.Close(), null);
        client.Stage.RunUntilReal(() => Title() == "NO RESPONSE");

        page.Close();
        client.Stage.RunUntilReal(() => Title() == "NO CONNECTION");

        string Title() => popup.Node.Descendant("title")!.Find<Label>()!.Text;
    }
}
