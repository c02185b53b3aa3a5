using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Game;

/// <summary>What a player finds who had minimised the window while a game began.</summary>
public sealed class AwayTests
{
    private const int LisbonTable = 101;

    private static bool IsPlayed => Bg.V.game is { isDisplayed: true } && Bg.M.game.globalTurnsCount > 0;

    [Fact]
    public void A_game_that_was_found_meanwhile_is_on_the_screen()
    {
        using var room = Enter(new Span(5, 5));
        var stage = room.First.Client.Stage;
        room.Live(2.5);
        stage.Scene.Pause(true);
        room.Live(Bg.initParams.app.backgroundSessionTimeoutSec + 1);
        stage.Scene.Pause(false);
        room.Await(_ => IsPlayed && !Bg.C.commander.isLocked);
        Assert.Empty(room.First.Client.Problems);
    }

    [Theory]
    // While both players are shown, and while the dice decide who starts.
    [InlineData(2)]
    [InlineData(7.5)]
    public void A_game_that_had_just_begun_goes_on_at_once(double seen)
    {
        using var room = Enter(default);
        var stage = room.First.Client.Stage;
        room.Await(_ => Bg.V.HasGame());
        room.Live(seen);
        stage.Scene.Pause(true);
        room.Live(7);
        stage.Scene.Pause(false);
        var back = stage.Time.GetUtcNow();
        room.Await(_ => IsPlayed && !Bg.C.commander.isLocked);
        Assert.InRange((stage.Time.GetUtcNow() - back).TotalSeconds, 0, 5);
        Assert.Empty(room.First.Client.Problems);
    }

    /// <summary>Lets the player look for an opponent, on a server whose clocks stand still with the player's window.</summary>
    private static Room Enter(Span search)
    {
        var room = new Room(Pace.Instant with { Search = search });
        room.First.Client.Stage.Scene.Paused += isPaused => room.Server.PauseClocks(isPaused);
        room.First.SitDown(LisbonTable);
        return room;
    }
}
