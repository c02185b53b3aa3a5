using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// What the narrator of the mini-games has to say: each line opens and closes on something that happens, and may have buttons.
/// </summary>
internal static class MiniGameNarrator
{
    // What happens.
    private const string NewLines = "0";
    private const string Tap = "1";
    private const string ChestOpened = "2";
    private const string RunEnded = "4";
    private const string ChestsAppear = "5";

    // Where he says it.
    private const int Perch = 0;
    private const int AtChests = 1;

    // Buttons.
    private const int Start = 1;
    private const int PayGems = 2;
    private const int StartFree = 3;

    public static CompositeParam[] Lines(MiniGamePlan plan, MiniGameRun run, DateTimeOffset now) =>
        run.StateAt(now) switch
        {
            MiniGameRun.Ready when plan.Stars == 0 => [Line("start free", NewLines, NewLines, [StartFree])],
            MiniGameRun.Ready => [Line("start", NewLines, NewLines, [Start, PayGems])],
            MiniGameRun.Resting => [Line("rest", NewLines, NewLines, [PayGems])],
            MiniGameRun.Failed => [Line(run.Kept.Count > 0 ? "failed kept" : "failed", RunEnded, NewLines, [])],
            MiniGameRun.Won => [Line("won", RunEnded, NewLines, [])],
            _ when About(plan, run) is { } news =>
            [
                Line(news, ChestsAppear, Tap, [], AtChests),
                Line(news, Tap, ChestOpened, []),
            ],
            _ => [Line("go on", ChestsAppear, ChestOpened, [])],
        };

    /// <summary>What is special about the stage; for that he comes to the chests himself.</summary>
    private static string? About(MiniGamePlan plan, MiniGameRun run) =>
        run.Stage == 0 ? "choose"
        : run.Stage == plan.Stages.Length - 1 ? "last"
        : plan.Safe.Contains(run.Stage + 1) ? "safe"
        : null;

    private static CompositeParam Line(
        string sentence,
        string opens,
        string closes,
        int[] buttons,
        int place = Perch
    ) => QuillmarMessages.Group("parrot", $"{place}", buttons, sentence, opens, closes);
}
