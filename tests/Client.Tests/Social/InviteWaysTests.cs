using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Social;

public sealed class InviteWaysTests
{
    /// <summary>Programs for messages are there on some machines only.</summary>
    [Theory]
    [InlineData("", "copy mail")]
    [InlineData("https://posts.example", "copy mail twitter")]
    public void Invitations_go_out_where_something_takes_them(string site, string ways)
    {
        using var client = new ClientStage(settings: new() { social = new() { twitterUrl = site } });
        Uri? opened = null;
        Browser.Opener = address => (opened = address) != null;
        var view = Views.Show("social", client.Stage.Scene.Root).Descendant("shareButtons")!;
        view.Get<ShareButtonsView>()!.SetModel("share content subject", "share content body");
        client.Run(0.1);
        var shown = view.FindAll<InviterBase>()
            .Where(way => way.option is not (MediaOptions.Sms or MediaOptions.Whatsapp));
        Assert.Equal(ways, string.Join(' ', shown.Select(way => way.Node.Name)));
        shown.Last().OnClick();
        Assert.Equal(site == "" ? "mailto" : "https", opened!.Scheme);
        Assert.Contains("%3Fpid%3DViral%26c%3D", opened.AbsoluteUri);
    }
}
