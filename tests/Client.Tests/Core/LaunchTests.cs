namespace Kestrune.Client.Tests;

public sealed class LaunchTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    [Theory]
    // The later of two names for the bonus code counts; a delimiter can't get into a message.
    [InlineData("game://play?bc=ABC&osrl=X%7BY", "XY", "", "0")]
    [InlineData("game://play?bc=ABC&flag&a=b=c&rbvo=7.1&sid=9", "ABC", "7.1", "9")]
    [InlineData("game://play?rbvo=../secret&plm=x&sid=9", "", "", "0")]
    // A value stays one, whatever it holds.
    [InlineData("game://play?bc=A%26sid%3D9&plm=99999999999&rbvo=7", "A&sid=9", "", "0")]
    [InlineData("no address", "", "", "0")]
    [InlineData("", "", "", "0")]
    public void A_link_sets_what_it_may_set(string link, string bonusCode, string bundles, string source)
    {
        _client.Stage.Scene.SetSingle(new LaunchAddress(link));
        Bg.C.external.Init();
        Assert.Equal(
            (bonusCode, bundles, source),
            (Bg.M.player.bonusCode, Bg.M.view.remoteBundlesVersionOverride, Bg.M.player.sid)
        );
        Assert.DoesNotContain("ABC", Bg.error.Compose(BgErrorController.LogSource.UserRequest, "", null));
    }
}
