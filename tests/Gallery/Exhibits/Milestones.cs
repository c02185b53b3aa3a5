using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Gallery;

/// <summary>The road of milestones, with answers from the server's own desk.</summary>
public static class Milestones
{
    /// <summary>Frames until the lounge has opened.</summary>
    private const int Opened = 60;

    [Exhibit(After = 2)]
    public static void MilestoneHills(Node screen) => Open(tier: 1, steps: 92, paid: 1);

    [Exhibit(After = 2)]
    public static void MilestoneCoast(Node screen) => Open(tier: 2, steps: 62, paid: 2);

    [Exhibit(After = 2)]
    public static void MilestonePeaks(Node screen) => Open(tier: 3, steps: 200, paid: 3);

    /// <summary>The player walks on from the place of the last visit.</summary>
    [Exhibit(After = 2.2)]
    public static void MilestoneWalk(Node screen)
    {
        var desk = Open(tier: 1, steps: 20, paid: 0);
        desk.Desk.Do(desk.Player, (_, progress) => progress.Steps = 110);
        FrameHooks.OnEnterFrame(Opened, () => desk.Ask("CC"));
    }

    [Exhibit(After = 2)]
    public static void MilestoneFirstSteps(Node screen) => Open(tier: 1, steps: 20, paid: 0, isNew: true);

    [Exhibit(After = 2.3)]
    public static void MilestonePrizeFlies(Node screen)
    {
        var desk = Open(tier: 1, steps: 170, paid: 1);
        FrameHooks.OnEnterFrame(Opened, () => desk.Ask("CD", 2));
    }

    [Exhibit(After = 2)]
    public static void MilestoneTierPrize(Node screen) => Open(tier: 2, steps: 0, paid: 4);

    /// <summary>Mist lies over the road until the next tier is there.</summary>
    [Exhibit(After = 5.2)]
    public static void MilestoneMist(Node screen)
    {
        var desk = Open(tier: 1, steps: 0, paid: 4);
        FrameHooks.OnEnterFrame(Opened, () => desk.Ask("CE"));
    }

    [Exhibit(After = 2)]
    public static void MilestoneRoadPrize(Node screen) => Open(tier: 3, steps: 0, paid: 5, isAtEnd: true);

    [Exhibit(After = 2)]
    public static void MilestoneOver(Node screen) => Open(tier: 3, steps: 0, paid: 5, isAtEnd: true, isOver: true);

    [Exhibit(After = 2)]
    public static void MilestoneOutOfTime(Node screen)
    {
        Open(tier: 1, steps: 92, paid: 1);
        FrameHooks.OnEnterFrame(Opened, Bg.C.milestone.onTimerEndTimeToCloseFeature.Raise);
    }

    [Exhibit(After = 1)]
    public static void MilestoneInfo(Node screen)
    {
        Open(tier: 1, steps: 92, paid: 1);
        FrameHooks.OnEnterFrame(Opened, Bg.C.milestone.OpenInfo);
    }

    /// <summary>The wheel comes on the opponent's second turn.</summary>
    [Exhibit(After = 2.8)]
    public static void MilestoneWheel(Node screen) => PlayUntilWheel();

    [Exhibit(After = 6.4, IsMoving = true)]
    public static void MilestoneWheelWon(Node screen) => PlayUntilWheel();

    /// <summary>The milestones' place beside the board was clicked, and tells what the wheel has given.</summary>
    [Exhibit(After = 9)]
    public static void MilestoneWheelTold(Node screen)
    {
        PlayUntilWheel();
        FrameHooks.OnEnterFrame(
            510,
            () => Bg.V.game!.Node.Descendant("milestone")!.Descendant("tooltipBtn")!.Get<Button>()!.Click()
        );
    }

    private static void PlayUntilWheel() =>
        Games.Open(_ =>
        {
            var (desk, table) = (Answers.From(host => new MilestoneDesk(host)), Tables.Load().Cheapest);
            desk.LogIn();
            desk.Play(new GameJoined(desk.Player, Bg.M.game.gameId, table));
            Bg.C.milestone.SaveOpponentTurnsSeen($"{Bg.M.game.gameId}", 1);
            FrameHooks.OnEnterFrame(
                5,
                () =>
                    Bg.C.game.OnStartTurnCommand(
                        new()
                        {
                            gameId = Bg.M.game.gameId,
                            currentTurnColor = BgColor.Black,
                            checkers = [.. Bg.M.game.checkers],
                            hasPossibleMoves = true,
                        }
                    )
            );
        });

    /// <param name="tier">The tier, counted from 1.</param>
    /// <param name="steps">The steps since the last milestone whose prize was collected.</param>
    /// <param name="paid">The number of milestones whose prizes were collected.</param>
    private static DeskStand<MilestoneDesk> Open(
        int tier,
        int steps,
        int paid,
        bool isAtEnd = false,
        bool isOver = false,
        bool isNew = false
    )
    {
        SampleLobby.Fill();
        var plan = MilestonePlan.Load();
        foreach (var id in plan.Tables)
            SampleLobby.AddSpecialTable(Tables.Load().Find(id)!);
        SampleLobby.Show();
        Bg.C.goods.LoadCommonBundle();
        var desk = Answers.From(host => new MilestoneDesk(host));
        desk.Enrich();
        desk.Desk.Do(
            desk.Player,
            (_, progress) =>
            {
                (progress.Tier, progress.IsAtEnd, progress.IsOver) = (tier - 1, isAtEnd, isOver);
                progress.Steps = plan.Tiers[tier - 1].Stages.Take(paid).Sum(stage => stage.Steps) + steps;
                progress.Paid = [.. Enumerable.Range(0, paid)];
                return true;
            }
        );
        desk.LogIn();
        if (!isNew)
            Bg.C.milestone.baseFeature.SaveStringValue(
                BaseMilestoneController.SAVE_KEY_MAIN_FTUE,
                $"{Bg.C.milestone.activePlan!.planId}"
            );
        desk.Ask("CC");
        Bg.C.milestone.OpenPopup(show: true, fifo: true).Done();
        return desk;
    }
}
