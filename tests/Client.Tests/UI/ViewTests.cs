/*
 * Exercises how views are made, shown, hidden and removed, using the shared Bg.V and Bg.assets on
 * a ClientStage. xUnit builds a new instance for each test, so each one starts with its own stage
 * and ends in Dispose, which also fails the test if the stage has gathered problems. Tests act on
 * nodes or on BgViewFactory and call Run where frames have to pass before the result can be read.
 * Diary is a small view that writes down its own life cycle hooks.
 */
namespace Kestrune.Client.Tests;

/// <summary>How views are created, shown, hidden and removed.</summary>
public sealed class ViewTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose()
    {
        Assert.Empty(_client.Problems);
        _client.Dispose();
    }

    [Fact]
    public void A_view_begins_once_and_comes_and_goes_as_often_as_it_is_shown()
    {
        var clicks = new Signal();
        // The node is inactive before Diary is added, so the Run below must not call Init. That is
        // why Days is still empty there.
        var view = new Node("view", Bg.V.backLayer) { Active = false }.Add<Diary>();
        view.Clicks = clicks;
        _client.Run();
        Assert.Empty(view.Days);

        view.Node.Active = true;
        _client.Run();
        clicks.Raise();
        // The click raised while the view is hidden leaves no entry, so hiding has to drop the
        // listener. Showing the view again registers it once more, and the next click is noted
        // only once.
        view.Node.Active = false;
        clicks.Raise();
        view.Node.Active = true;
        clicks.Raise();
        view.Node.Destroy();
        _client.Run();
        Assert.Equal("begins, first, click, gone, again, click, gone", string.Join(", ", view.Days));
        Assert.True(view.isDestroyed);
    }

    [Fact]
    public void Views_that_end_together_are_swept_up_once()
    {
        for (var i = 0; i < 10; i++)
            new Node("view", Bg.V.backLayer).Add<Diary>();
        _client.Run();
        // All ten views go in one step, and the clean-up must run once for the lot, not ten times.
        Bg.V.backLayer.DestroyChildren();
        _client.Run(0.1);
        Assert.Equal(1, _client.Stage.Scene.Single<UnusedAssets>()!.runs);
    }

    [Fact]
    public void A_screen_can_be_waited_for()
    {
        // The promise is taken before the state changes. Passing through Lobby leaves it pending,
        // and only the state it was asked for resolves it.
        var game = Bg.V.OnBgViewDisplayed(BgViewState.Game);
        Bg.V.StateChange(BgViewState.Lobby, null);
        Assert.Equal(PromiseState.Pending, game.State);
        Bg.V.StateChange(BgViewState.Game, null);
        Assert.Equal(PromiseState.Resolved, game.State);
    }

    [Fact]
    public void A_view_is_made_behind_the_wheel_and_removed_when_it_fails()
    {
        var ready = new Promise();
        var wheel = Bg.V.preloader.gameobject;
        var made = BgViewFactory.CreateAsync<Spinner>(
            Bg.assets.templates.spinner,
            _ => ready,
            showPreloader: true,
            Bg.V.backLayer
        );
        // The unresolved promise holds back the creation and keeps the wheel turning. No Run
        // follows Resolve, so the view must be in its layer and the wheel gone right away.
        Assert.Equal((PromiseState.Pending, true), (made.State, wheel.Active));
        ready.Resolve();
        Assert.Equal((Bg.V.backLayer, false), (made.Value.Node.Parent, wheel.Active));

        var failed = BgViewFactory.CreateAsync<Spinner>(
            Bg.assets.templates.spinner,
            _ => throw new IOException("no luck"),
            showPreloader: true,
            Bg.V.backLayer
        );
        _client.Run();
        Assert.Equal(("no luck", false), (failed.Error?.Message, wheel.Active));
        // The one child is the spinner made first, so the failed one may leave nothing in the
        // layer.
        Assert.Single(Bg.V.backLayer.Children);
        Assert.NotNull(BgViewFactory.LoadAsync(new("nowhere"), showPreloader: false).Error);
    }

    [Fact]
    public void A_message_may_bring_what_its_view_wears()
    {
        var wheel = BgViewFactory
            .CreateAsync<WheelMgapPopup>(Bg.assets.templates.wheelMgap, new() { Source = "bigWheel.bundle" })
            .Value;
        Assert.False(Bg.V.preloaderBase.gameobject.Active);
        var curtain = BgAssetsCollection.shipped.Template("bigWheel/nc_background")!;
        wheel.SetSkin(new FeatureSkin(viewTemplates: new() { ["background"] = curtain }));
        Assert.Single(wheel.Node.Descendant("backgroundContainer")!.Children);
    }

    [Fact]
    public void Every_view_that_is_there_can_be_made_and_the_others_are_known()
    {
        var missing = new List<string>();
        foreach (var entry in Bg.assets.templates.all)
            if (Bg.assets.content.Template(entry.path) == null)
                missing.Add(entry.path);
            else
                entry.Instantiate().Destroy();
        // Missing templates are listed in the test output and don't fail the test by being absent.
        // Those that exist are built and destroyed, so an error while building one comes to light.
        TestContext.Current.TestOutputHelper?.WriteLine(
            $"{missing.Count} without a view: {string.Join(", ", missing)}"
        );
        Assert.DoesNotContain(nameof(ViewTemplateRegistry.message), missing);
    }

    private sealed class Diary : BgViewBehaviour
    {
        public List<string> Days { get; } = [];

        public Signal? Clicks { get; set; }

        protected override void Init() => Days.Add("begins");

        protected override void OnAdded()
        {
            base.OnAdded();
            Days.Add(isFirstTimeAdded ? "first" : "again");
            // Views made without Clicks, like the ten that are swept up together, register no
            // listener.
            if (Clicks != null)
                listeners.Add(Clicks, () => Days.Add("click"));
        }

        protected override void OnRemoved()
        {
            base.OnRemoved();
            Days.Add("gone");
        }
    }
}
