using Kestrune.LocalServer;

namespace Kestrune.Client.Tests.Game;

/// <summary>What a player finds who had minimised the window or used another program during a game.</summary>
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
        Minimise(stage.Scene, true);
        room.Live(Bg.initParams.app.backgroundSessionTimeoutSec + 1);
        Minimise(stage.Scene, false);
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
        Minimise(stage.Scene, true);
        room.Live(7);
        Minimise(stage.Scene, false);
        var back = stage.Time.GetUtcNow();
        room.Await(_ => IsPlayed && !Bg.C.commander.isLocked);
        Assert.InRange((stage.Time.GetUtcNow() - back).TotalSeconds, 0, 5);
        Assert.Empty(room.First.Client.Problems);
    }

    [Fact]
    public void The_clock_stands_still_while_another_program_is_in_front()
    {
        using var room = Enter(default);
        var scene = room.First.Client.Stage.Scene;
        room.Play(_ => IsPlayed && Bg.M.game is { isPlayersTurn: true, validDices.Count: > 0 });
        room.Live(1);
        var left = Left();
        scene.IsWatched = false;
        room.Live(60);
        Assert.InRange(Left(), left - 2, left);
        scene.IsWatched = true;
        room.Live(10);
        Assert.InRange(Left(), left - 13, left - 9);
        Assert.Empty(room.First.Client.Problems);

        static int Left() =>
            int.Parse(Bg.V.game!.headerBar.playerTimer.Node.Descendant("timerText")!.Get<TextField>()!.text);
    }

    private static void Minimise(Scene scene, bool isMinimised)
    {
        scene.IsWatched = !isMinimised;
        scene.Pause(isMinimised);
    }

    /// <summary>
    /// Lets the player look for an opponent, on a server whose clocks stand still while the player is away from the window.
    /// </summary>
    private static Room Enter(Span search)
    {
        var room = new Room(Pace.Instant with { Search = search });
        room.First.Client.Stage.Scene.Watched += isWatched => room.Server.PauseClocks(!isWatched);
        room.First.SitDown(LisbonTable);
        return room;
    }
}
