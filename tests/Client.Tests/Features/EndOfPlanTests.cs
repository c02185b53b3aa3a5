using Kestrune.LocalServer;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>The whole client and the local server: a plan ends while the player is in its lounge.</summary>
public sealed class EndOfPlanTests() : FeatureJourney(experience: Levels.Start(40))
{
    private static readonly string[] Names =
    [
        "topical",
        "album",
        "picker",
        "diceboard",
        "crafting",
        "puzzle",
        "stickers",
        "tiles",
        "formula",
        "milestone",
    ];

    private static BgPuzzleController Puzzle => Bg.C.puzzle;

    /// <summary>Newcomers are led through first steps and explanations, which give way.</summary>
    [Fact]
    public void What_is_shown_is_seen_to_its_end_and_then_time_is_up()
    {
        var seen = new List<string>();
        foreach (var name in Names)
        {
            var feature = Bg.C.GetFeature(name);
            Await(() => feature.isPlanActive && IsLobbyClear());
            feature.OpenPopup();
            Await(() => feature.popup is { isDisplayed: true });
            var lounge = feature.popup!.Node;
            Live(4);
            var show = feature.Hold("a show");
            feature.onPlanTimerEnd.Raise();
            Live(3);
            var isTorn = feature.isInteractable || IsTimeUp(feature);
            show.Dispose();
            Await(() => IsTimeUp(feature));
            var isDark = lounge
                .FindAll<ILoungeGuide>()
                .Exists(guide => ((Component)guide).Node.Descendant("container") is { IsActiveInTree: true });
            seen.Add($"{name}: torn {isTorn}, dark {isDark}");
            feature.ExitFeature();
            Await(() => feature.popup == null);
        }
        Assert.Equal(Names.Select(name => $"{name}: torn False, dark False"), seen);
    }

    [Fact]
    public void A_finished_picture_waits_for_the_player_and_the_next_plan_for_both()
    {
        for (var i = 0; i < BasePuzzleController.MAX_FTUE_SHOW_COUNT; i++)
            Puzzle.CompleteFtue();
        Await(() => Puzzle.isPlanActive);
        var (player, plan) = (Bg.M.player.user_id, Puzzle.activePlan);
        Room.Keep(work =>
        {
            var kept = work.Read<Kept>("Puzzle", player)!;
            (kept.Progress.Tier, kept.Progress.Open) = (1, [0, 1, 2, 3, 4, 5, 6, 7]);
            work.Write("Puzzle", player, kept);
            return true;
        });
        Await(() => Puzzle.activePlan != plan);
        Room.StopServer();
        var early = TimeSpan.FromSeconds(Puzzle.remainingSeconds - 60);
        foreach (var clock in new[] { (ManualTime)Room.Time, Room.First.Client.Stage.Time })
            clock.Advance(early);
        Room.StartServer();
        Await(() => Puzzle is { isPlanActive: true, remainingSeconds: < 60 });
        OpenLounge("puzzle");
        Await(() => Puzzle.isInteractable && Puzzle.remainingSeconds < 25);
        var last = Puzzle.activePlan!.id;
        Puzzle.TrySendUnlockPuzzlePieceMessage(8);
        var prize = Puzzle.GetSubView<PuzzleTierCompleteView>()!;
        Await(() => prize.isOn);
        Await(() => Puzzle.remainingSeconds == 0);
        Live(5);
        Assert.Equal((true, false, last), (prize.isOn, IsTimeUp(Puzzle), Puzzle.activePlan!.id));
        AwaitPress(prize.Node, "button");
        Await(() => IsTimeUp(Puzzle));
        Assert.Equal((false, last), (prize.isOn, Puzzle.activePlan!.id));
        Press(((Component)Puzzle.GetSubView<IErrorDialog>()!).Node, "closeBtn");
        Await(() => Puzzle.activePlan!.id != last);
        Assert.False(Puzzle.isLoungeOpen);
    }

    private static bool IsTimeUp(FeatureControllerBase feature) =>
        feature.GetSubView<MilestoneOutOfTimeView>()?.Node.Descendant("container")!.Active
        ?? ((Component)feature.GetSubView<IErrorDialog>()!).Node.IsActiveInTree;

    private sealed record Kept(int Plan, PuzzleProgress Progress, int Day);
}
