/*
 * Checks the two waiting screens, the splash at the start and the download display, by reading the
 * texts and bar sizes that their nodes show. Progress is fed in by hand and Run lets time pass, so
 * the figures don't depend on real loading. Dispose fails a test if the stage has gathered
 * problems.
 */
namespace Kestrune.Client.Tests;

/// <summary>What the player sees while something loads.</summary>
public sealed class WaitingScreenTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose()
    {
        Assert.Empty(_client.Problems);
        _client.Dispose();
    }

    [Fact]
    public void The_splash_fills_while_the_program_starts()
    {
        Bg.V.Init();
        _client.Run(0.1);
        var splash = Bg.V.splash!;
        Assert.Equal("0%", Text("status"));

        splash.UpdatePreloadPercent(0.5f);
        // Half of the preload reads 46%, not 50%, so the label isn't the plain fraction. The full
        // 100% is expected only after the whole preload and twelve status steps.
        Assert.Equal("46%", Text("status"));
        _client.Run(1);
        _client.Save("splash");
        splash.UpdatePreloadPercent(1);
        for (var i = 0; i < 12; i++)
            splash.UpdateStatusPercent("step");
        Assert.Equal("100%", Text("status"));
        var bar = splash.Node.Descendant("progressBar")!;
        Assert.Equal(bar.Parent!.WorldBounds, bar.WorldBounds);

        var hint = Text("preloaderText");
        _client.Run(3.2);
        Assert.NotEqual(hint, Text("preloaderText"));
        // The hint changes within 3.2 seconds before this call. Afterwards it must stay the same
        // for 7 seconds, more than twice as long.
        splash.OnTimeStateChange(false);
        hint = Text("preloaderText");
        _client.Run(7);
        Assert.Equal(hint, Text("preloaderText"));

        string Text(string name) => splash.Node.Descendant(name)!.Get<TextField>()!.text;
    }

    [Fact]
    public void Downloads_show_how_far_they_are_together()
    {
        var downloads = PreloaderBase.instance;
        downloads.Show(["cities", "dice"]);
        _client.Run(0.5);
        downloads.gameobject.Get<PreloaderView>()!.UpdateProgress(0.5f, "cities");
        _client.Run();
        _client.Save("downloads");
        // One bundle is half done and the other hasn't begun, so the mean is (0.5 + 0) / 2 = 25%.
        // The fill is then a quarter of its track, compared to one decimal place.
        Assert.Equal("25%", downloads.gameobject.Descendant("precentageText")!.Get<TextField>()!.text);
        var (bar, track) = (downloads.gameobject.Descendant("fill")!, downloads.gameobject.Descendant("mask")!);
        Assert.Equal(track.Width / 4, bar.Width, 1);
        // The bundle "button" never finishes loading, but it doesn't count, since nobody waits for it.
        foreach (var (part, bundle) in new[] { (0.1f, "button"), (1, "cities"), (1, "dice") })
            downloads.gameobject.Get<PreloaderView>()!.UpdateProgress(part, bundle);
        Assert.Equal("100%", downloads.gameobject.Descendant("precentageText")!.Get<TextField>()!.text);
        downloads.Hide();
        Assert.False(downloads.gameobject.Active);
    }
}
