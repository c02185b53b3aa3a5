/*
 * Drives a whole client without a server through events that come from outside: a pause, the
 * Escape key, a change of user and a resized window. The tests act on the stage's scene or on the
 * static Bg, run some frames, and then compare views, models and events. Time moves only as the
 * stage is told, so long absences cost no waiting. PressBack, Listener and RoomDesk serve to send
 * the key and to count what arrives.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests;

/// <summary>How the client as a whole reacts to an absence, the back key, another player, and another size of the window.</summary>
public sealed class HubTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void All_controllers_are_there_and_nothing_has_failed()
    {
        // Properties whose type lies directly in the System namespace are left out, so only the
        // others must have a value.
        var controllers = typeof(BgController)
            .GetProperties()
            .Where(property => property.PropertyType.Namespace != "System")
            .ToArray();
        Assert.All(controllers, property => Assert.True(property.GetValue(Bg.C) != null, property.Name));
        // The stage has already created the client, and a second one beside it must be refused.
        Assert.Throws<InvalidOperationException>(() => Bg.Create(Bg.initParams));
        Assert.Empty(_client.Problems);
    }

    [Theory]
    [InlineData(299.9, false)]
    [InlineData(300, true)]
    public void An_absence_of_exactly_the_limit_is_too_long(double seconds, bool isTimeout)
    {
        // The limit itself counts as too long: 299.9 seconds are still a short absence, 300 are
        // not.
        Bg.C.background.SessionTimeoutSec = 300;
        var (timeouts, told) = (0, new List<bool>());
        Bg.C.background.OnSessionTimeout += () => timeouts++;
        Bg.C.background.OnBackFromBackground += (timeout, _) => told.Add(timeout);
        _client.Stage.Scene.Pause(true);
        Assert.True(Bg.isSleeping);
        _client.Stage.Time.Advance(TimeSpan.FromSeconds(seconds));
        _client.Stage.Scene.Pause(false);
        Assert.False(Bg.isSleeping);
        // Coming back is told once in either case, with the flag; the timeout has its own event,
        // which comes only after a long absence.
        Assert.Equal([isTimeout], told);
        Assert.Equal(isTimeout ? 1 : 0, timeouts);
    }

    [Fact]
    public void The_key_that_leads_back_reaches_the_foremost_thing_only()
    {
        Bg.V.ShowLobby();
        _client.Run(0.1);
        var behind = new Node("behind", Bg.V.backLayer).Add<Listener>();
        PressBack();
        Assert.Equal(1, behind.Clicks);

        Bg.C.popups.DisplayPopup(MaintenancePopup.Create(), PopupDisplayMode.ShowAndRemove);
        // The popup needs some frames to come up before it can take the key.
        _client.Run(1);
        PressBack();
        // The count stays at 1, since the popup stands in front and took the second press.
        Assert.Equal(1, behind.Clicks);
    }

    [Fact]
    public void The_lobby_is_kept_until_another_player_comes()
    {
        Bg.V.Init();
        Bg.M.player.SetUserId(1);
        // The friend, the cup and the time of sending belong to player 1, and must be gone once
        // player 2 comes.
        Bg.M.playWithFriends.playWithFriendsList = [new(7, "7", "Mia", "PT", "a1.png", "3", 0, 0, 0, true)];
        Bg.M.trophies.cups = [new()];
        Bg.C.commander.SetCommandSendTime("LV", Bg.C.commander.GetNow());
        Bg.V.ShowLobby();
        _client.Run(0.1);
        var first = Bg.V.lobby;
        Assert.Equal(BgViewState.Lobby, Bg.V.currentViewState);
        Assert.Null(Bg.V.splash);

        // Going to the game only hides the lobby, so the next ShowLobby brings back the same
        // object.
        Bg.V.ClearViews(BgViewState.Game);
        Assert.False(first!.isDisplayed);
        Bg.V.ShowLobby();
        Assert.Same(first, Bg.V.lobby);
        Assert.True(first.isDisplayed);

        // The change of user empties the models at once, but the old lobby is replaced only when a
        // lobby is shown again.
        Bg.M.player.SetUserId(2);
        Assert.Empty(Bg.M.playWithFriends.playWithFriendsList);
        Assert.Empty(Bg.M.trophies.cups);
        Assert.Equal(0, Bg.C.commander.GetCommandSendTime("LV"));
        Bg.V.ShowLobby();
        _client.Run(0.5);
        Assert.True(first.IsDestroyed);
        Assert.True(Bg.V.lobby!.isDisplayed);
        Assert.False(Bg.V.preloader.gameobject.Active);

        // The new lobby keeps itself up to date.
        var server = new RoomDesk();
        Bg.C.comms.mocks.Add(server);
        Bg.M.player.userLogedIn = true;
        // In 31 seconds the lobby asks for its rooms exactly once, which RoomDesk counts.
        _client.Run(31);
        Assert.Equal(1, server.Requests);
    }

    [Theory]
    [InlineData(1280, 720, "16x9", 1280, 720)]
    [InlineData(1600, 720, "16x9", 1280, 720)]
    [InlineData(1024, 768, "4x3", 1280, 960)]
    public void A_game_keeps_its_shape_and_the_rest_fills_the_window(int x, int y, string shape, int width, int height)
    {
        Bg.V.Init();
        _client.Stage.Scene.Resize(new(x, y));
        _client.Run();
        Assert.Equal(shape, Bg.V.aspectRatio.name);
        Assert.Equal(_client.Stage.Scene.Size, Bg.V.viewport.Size);
        Bg.V.UpdateViewPort(BgView.ScaleMode.Constrained);
        // Constrained keeps the shape within the window: 1600x720 leaves 1280x720 in the middle,
        // while 1024x768 has the shape 4:3 and becomes 1280x960 units.
        Assert.Equal(new(width, height), Bg.V.viewport.Size);
        Assert.Equal(_client.Stage.Root.WorldCenter, Bg.V.viewport.WorldCenter);
        Bg.V.SetFixedResolution(2);
        Assert.Equal(2, Bg.V.viewport.Width / Bg.V.viewport.Height, 0.001);
    }

    /// <summary>The camera of some notebooks cuts into the upper edge of a window that fills the screen.</summary>
    [Fact]
    public void Everything_keeps_below_the_camera()
    {
        Bg.V.Init();
        var scene = _client.Stage.Scene;
        scene.Resize(new(1512, 982), new(0, 38, 1512, 982));
        _client.Run();
        // The upper edge is turned from units into pixels, and must lie at 38, where the usable
        // area begins.
        Assert.Equal(38, Bg.V.viewport.ToWorld.MapPoint(default).Y * scene.PixelsPerUnit, 0.1f);
        scene.Resize(new(1512, 982));
        _client.Run();
        Assert.Equal(scene.Size, Bg.V.viewport.Size);
    }

    [Fact]
    public void Nobody_has_to_look_for_the_edges_of_an_extremely_wide_window()
    {
        Bg.V.Init();
        SampleLobby.Fill();
        var header = SampleLobby.Show().header.Node;
        var piggy = Bg.V.lobby!.Node.Descendant("piggyBanks")!;
        var settings = header.Descendant("settingsButton")!;
        // The header grows to 1720 at most and then stays in the middle: at 2560, (2560 - 1720) /
        // 2 = 420 is left free on either side. The last 1280 shows that a narrower window undoes
        // this.
        foreach (var (window, left) in new[] { (1280, 0), (1720, 0), (2560, 420), (1280, 0) })
        {
            _client.Stage.Scene.Resize(new(window, 720));
            _client.Run();
            Assert.Equal((left, window - left), (header.WorldBounds.Left, header.WorldBounds.Right));
            // A gap below 0 would mean that the button and the piggy banks overlap.
            Assert.InRange(settings.WorldBounds.Left - piggy.WorldBounds.Right, 0, 20);
        }
    }

    private void PressBack()
    {
        _client.Stage.Scene.System<Keyboard>().Down(Key.Escape);
        // The key only takes effect when the stage runs.
        _client.Run();
    }

    private sealed class Listener : Component, IBackButtonHandler
    {
        public int Clicks { get; private set; }

        public void OnBackButtonClick() => Clicks++;
    }

    private sealed class RoomDesk : MockComms
    {
        public int Requests { get; private set; }

        [Answer("L3")]
        private object?[]? Count()
        {
            Requests++;
            return null;
        }
    }
}
