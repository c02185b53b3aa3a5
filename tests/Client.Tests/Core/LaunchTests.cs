using System.Text.Json;

namespace Kestrune.Client.Tests;

/// <summary>The link with which the program is opened, and what it may change.</summary>
public sealed class LaunchTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    [Theory]
    // The last bonus code counts, whichever of its two names it has. Braces are taken out, since they would spoil messages.
    [InlineData("game://play?bc=ABC&osrl=X%7BY", "XY", "", "0")]
    [InlineData("game://play?bc=ABC&flag&a=b=c&rbvo=7.1&sid=9", "ABC", "7.1", "9")]
    [InlineData("game://play?rbvo=../secret&plm=x&sid=9", "", "", "0")]
    [InlineData("no address", "", "", "0")]
    [InlineData("", "", "", "0")]
    // An escaped & is part of the value, and doesn't begin another parameter.
    [InlineData("game://play?bc=A%26sid%3D9&plm=99999999999&rbvo=7", "A&sid=9", "", "0")]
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

    [Theory]
    [InlineData(false, "game.example")]
    [InlineData(true, "10.0.0.7")]
    public void Only_testers_are_led_to_another_server(bool isTester, string host)
    {
        const string addresses =
            """{ "imsApi": "http://qa2/", "xmlConfig": "x", "purchaseValidation": "x", "remoteAssets": "x" }""";
        Bg.initParams.debug.isOn = isTester;
        Bg.initParams.initParamsAsset.urls.qaOverrides["2"] = JsonSerializer.Deserialize<URLConfig>(addresses)!;
        _client.Stage.Scene.SetSingle(new LaunchAddress("game://play?qaidx=2&serverhost=10.0.0.7"));
        Bg.C.external.Init();
        Bg.C.config.ProcessConfig(
            XMLTools.ParseXmlString<ConfigData.Config>(
                "<config><serverList><server id='1' host='game.example' port='7' /></serverList></config>"
            )
        );
        Assert.Equal(isTester, Bg.M.comms.url.imsApi == "http://qa2/");
        Assert.Equal(host, Bg.M.comms.serverInfo[0].host);
    }
}
