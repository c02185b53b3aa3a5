using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The lines that the narrator of the mini-games says. Each has an event at which it appears, one at which it disappears, and
/// maybe buttons.
/// </summary>
internal static class MiniGameNarrator
{
    // The events at which lines appear and disappear.
    private const string NewLines = "0";
    private const string ChestOpened = "2";
    private const string RunEnded = "4";
    private const string ChestsAppear = "5";

    /// <summary>The number of the place in the lounge from which the narrator speaks.</summary>
    private const string Perch = "0";

    // The buttons that a line can have.
    private const int Start = 1;
    private const int PayGems = 2;
    private const int StartFree = 3;

    public static CompositeParam[] Lines(MiniGamePlan plan, MiniGameRun run, DateTimeOffset now) =>
        run.StateAt(now) switch
        {
            MiniGameRun.Ready when plan.Stars == 0 => [Line("start free", NewLines, NewLines, [StartFree])],
            MiniGameRun.Ready => [Line("start", NewLines, NewLines, [Start, PayGems])],
            MiniGameRun.Resting => [Line("rest", NewLines, NewLines, [PayGems])],
            MiniGameRun.Failed => [Line(AboutLoss(plan, run), RunEnded, NewLines, [])],
            MiniGameRun.Won => [Line("won", RunEnded, NewLines, [])],
            _ => [Line(About(plan, run), ChestsAppear, ChestOpened, [])],
        };

    private static string About(MiniGamePlan plan, MiniGameRun run) =>
        run.Stage == 0 ? "choose"
        : run.Stage == plan.Stages.Length - 1 ? "last"
        : plan.Safe.Contains(run.Stage + 1) ? "safe"
        : "go on";

    private static string AboutLoss(MiniGamePlan plan, MiniGameRun run) =>
        run.RevivalPrice(plan) == null ? "failed for good"
        : run.Kept.Count == 0 ? "failed"
        : run.Prizes.TrueForAll(run.Kept.Contains) ? "failed all"
        : "failed kept";

    private static CompositeParam Line(string sentence, string opens, string closes, int[] buttons) =>
        QuillmarMessages.Group("parrot", Perch, buttons, sentence, opens, closes);
}
