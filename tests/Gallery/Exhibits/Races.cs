using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The race, with answers from the server's own desk.</summary>
public static class Races
{
    private const double AfterMoves = 6;

    [Exhibit(After = AfterMoves)]
    public static void Race(Node screen) => Open([11, 15, 5, 9, 3]);

    [Exhibit(After = AfterMoves)]
    public static void RaceForCoins(Node screen) => Open([300, 150, 0, 500, 200], finished: 1);

    [Exhibit(After = 1)]
    public static void RaceToJoin(Node screen) => Open();

    [Exhibit(After = 1)]
    public static void RaceOfWinnersToJoin(Node screen) =>
        Open(change: progress => progress.InvitedUntil = Scene.Current.Clock.UtcNow.AddDays(1));

    [Exhibit(After = 2)]
    public static void RaceOpponentsWanted(Node screen)
    {
        Open();
        FrameHooks.OnEnterFrame(20, Bg.C.raceEvolution.AssignToRace);
    }

    [Exhibit(After = 2.6)]
    public static void RaceUnderWay(Node screen) => Open([11, 15, 5, 9, 3], seen: [8, 2, 5, 0, 0]);

    [Exhibit(After = AfterMoves + 2)]
    public static void RaceWon(Node screen) => Open([20, 15, 5, 9, 3]);

    [Exhibit(After = AfterMoves + 2)]
    public static void RaceLost(Node screen) => Open([9, 20, 20, 20, 3], collects: true);

    /// <summary>A lobby whose tables say that games there count for the race.</summary>
    [Exhibit]
    public static void RaceInLobby(Node screen)
    {
        SampleLobby.Fill();
        Prepare([11, 15, 5, 9, 3]).Ask("R3");
        SampleLobby.Show();
    }

    private static void Open(
        int[]? items = null,
        int[]? seen = null,
        int finished = 0,
        bool collects = false,
        Action<RaceProgress>? change = null
    )
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        var desk = Prepare(items, seen, finished, change);
        Bg.C.raceEvolution.OpenPopup(show: true, fifo: true).Done();
        if (collects)
            FrameHooks.OnEnterFrame(400, () => desk.Ask("R6", 1));
    }

    /// <param name="items">What each racer has collected; null if the race can still be joined.</param>
    /// <param name="seen">What the player saw of each racer last time; null for nothing.</param>
    /// <param name="finished">The number of races that the player has finished before.</param>
    /// <param name="change">Changes the player's progress further.</param>
    public static DeskStand<RaceDesk> Prepare(
        int[]? items = null,
        int[]? seen = null,
        int finished = 0,
        Action<RaceProgress>? change = null
    )
    {
        Bg.C.goods.LoadCommonBundle();
        var desk = Answers.From(host => new RaceDesk(host));
        desk.Desk.Do(desk.Player, (_, progress) => progress.Finished = finished);
        if (items != null)
            desk.Ask("R5");
        desk.Desk.Do(
            desk.Player,
            (_, progress) =>
            {
                foreach (var (racer, lane) in (progress.Race?.Racers ?? []).Select((racer, lane) => (racer, lane)))
                {
                    racer.SetItems(items![lane], Scene.Current.Clock.UtcNow);
                    racer.Seen = seen?[lane] ?? 0;
                }
                change?.Invoke(progress);
                return progress;
            }
        );
        desk.LogIn();
        desk.Ask("R3");
        if (items != null)
            desk.Ask("R4");
        return desk;
    }
}
