using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The mini-game, with answers from the server's own desk.</summary>
public static class MiniGames
{
    private const int Lobby = 1;

    private static readonly Good[] Carried =
    [
        new(Good.Coins, 550),
        new(Good.Gems, 2),
        new(Good.Pack, 2, 1),
        new("PR", 4),
    ];

    [Exhibit(After = 1.5)]
    public static void MiniGame(Node screen) =>
        Open(stage: 4, prizes: [new(Good.Coins, 525), new("PR", 1)], change: run => run.Farthest = 5);

    [Exhibit(After = 1.5)]
    public static void MiniGameToStart(Node screen) => Open();

    [Exhibit(After = 1.5)]
    public static void MiniGameWithoutStars(Node screen) => Open(stars: 1);

    [Exhibit(After = 1.5)]
    public static void MiniGameResting(Node screen) =>
        Open(change: run => run.RestsUntil = Scene.Current.Clock.UtcNow.AddHours(3));

    [Exhibit(After = 4.2)]
    public static void MiniGameChest(Node screen) =>
        Choose(Open(stage: 2, change: run => run.Next = [new(Good.Coins, 125)]));

    [Exhibit(After = 4)]
    public static void MiniGameSkull(Node screen) =>
        Choose(Open(stage: 2, change: run => run.Next = [new(Good.Marker, 1, 40)]));

    [Exhibit(After = 1.5)]
    public static void MiniGameLost(Node screen) => Lose(new(Good.Coins, 300), new(Good.Pack, 2, 1));

    [Exhibit(After = 1.5)]
    public static void MiniGameLostAll(Node screen) => Lose();

    [Exhibit(After = 1.5)]
    public static void MiniGameLostNothing(Node screen) => Lose(Carried);

    [Exhibit(After = 1.5)]
    public static void MiniGameLostForGood(Node screen) =>
        Open(stage: 5, prizes: Carried, change: run => (run.State, run.UsedRevivals) = (MiniGameRun.Failed, 3));

    [Exhibit(After = 1.5)]
    public static void MiniGameWon(Node screen) =>
        Open(
            stage: 10,
            prizes: [new(Good.Coins, 6200), new(Good.Gems, 4), new("PR", 2)],
            change: run => run.State = MiniGameRun.Won
        );

    [Exhibit(After = 2)]
    public static void MiniGameStop(Node screen)
    {
        Open(stage: 4, prizes: [new(Good.Coins, 525)]);
        FrameHooks.OnEnterFrame(60, Bg.C.miniGames.game!.onMessagePromptOpen.Raise);
    }

    [Exhibit(After = 2)]
    public static void MiniGameInfo(Node screen)
    {
        Open();
        FrameHooks.OnEnterFrame(60, Bg.C.miniGames.OpenInfo);
    }

    /// <summary>The banner beside the lobby's tables, while a run can begin.</summary>
    [Exhibit(After = 1.5)]
    public static void MiniGameBanner(Node screen) => Open(isInLobby: true);

    [Exhibit(After = 1.5)]
    public static void MiniGameBannerResting(Node screen) =>
        Open(isInLobby: true, change: run => run.RestsUntil = Scene.Current.Clock.UtcNow.AddHours(3));

    private static void Lose(params Good[] kept) =>
        Open(stage: 5, prizes: Carried, change: run => (run.State, run.Kept) = (MiniGameRun.Failed, [.. kept]));

    /// <param name="stage">The stage, counted from 1; null if there is no run.</param>
    private static DeskStand<MiniGameDesk> Open(
        int? stage = null,
        Good[]? prizes = null,
        Action<MiniGameRun>? change = null,
        bool isInLobby = false,
        int stars = 7
    )
    {
        Bg.C.ims.imsHandler.AddIZone(
            "trail-banner",
            isInLobby ? new() { Location = BgIMSConsts.BANNER_MINI_GAME, Source = "miniGame-icon" } : null
        );
        SampleLobby.Fill();
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        var desk = Answers.From(host => new MiniGameDesk(host));
        desk.Desk.Do(
            desk.Player,
            Lobby,
            (goods, plan, run) =>
            {
                goods.Give(new Good("MS", stars), new Good(Good.Gems, 60));
                if (stage != null)
                {
                    run.Begin(plan, Random.Shared, goods.Measure);
                    run.Stage = run.Farthest = stage.Value - 1;
                    run.Lay(plan, Random.Shared);
                }
                run.Prizes = [.. prizes ?? []];
                change?.Invoke(run);
                return true;
            }
        );
        desk.LogIn();
        desk.Ask("N2", Lobby);
        if (!isInLobby)
            Bg.C.miniGames.OpenPopup(show: true, fifo: true).Done();
        return desk;
    }

    private static void Choose(DeskStand<MiniGameDesk> desk) =>
        FrameHooks.OnEnterFrame(70, () => desk.Ask("N3", Lobby, 2));
}
