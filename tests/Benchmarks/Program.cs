/*
 * Runs the measurements one after another and prints each as a row beside its limit. An argument
 * is worked out before Add is called, so a row appears as soon as its figure is known. Times have
 * an upper limit and rates a lower one; a row with neither is only shown. The exit code is 0 only
 * if no figure has broken its limit, so a script can notice a slowdown.
 */
using Kestrune.Benchmarks;

// taskset -c 0,1 dotnet run --project tests/Benchmarks        on two cores, for which the limits are made
var table = new Table();
table.Add("game, a checker and the dice: a frame", FrameTimes.Game(1, FrameTimes.Small), "ms", most: 0.4);
// This size has nine times the pixels of the small one, 8,294,400 against 921,600, but the limit
// is only five times as high.
table.Add("  at 3840 x 2160", FrameTimes.Game(1, FrameTimes.Large), "ms", most: 2);
table.Add("game, ten checkers and the dice: a frame", FrameTimes.Game(10, FrameTimes.Small), "ms", most: 0.6);
table.Add("  at 3840 x 2160", FrameTimes.Game(10, FrameTimes.Large), "ms", most: 4);
table.Add("lobby, its rooms dragged: a frame", FrameTimes.Lobby(FrameTimes.Small), "ms", most: 4);
table.Add("  at 3840 x 2160", FrameTimes.Lobby(FrameTimes.Large), "ms");
// From here down to the wheel the figures are means over a stretch of an animation, so a few slow
// frames raise them. The rows above are medians, which hide such frames.
table.Add("album, a pack opened: a frame", FrameTimes.Pack(FrameTimes.Small), "ms", most: 4);
table.Add("lesson, the teacher points at a checker: a frame", FrameTimes.Lesson(FrameTimes.Small), "ms", most: 4);
table.Add("lesson, won: a frame", FrameTimes.LessonWon(FrameTimes.Small), "ms", most: 4);
table.Add("dice board, the token walks: a frame", FrameTimes.Walk(FrameTimes.Small), "ms", most: 4);
table.Add("dice board, the boss is hit: a frame", FrameTimes.Boss(FrameTimes.Small), "ms", most: 4);
table.Add("picker, the glass breaks: a frame", FrameTimes.Glass(FrameTimes.Small), "ms", most: 4);
table.Add("picker, a jackpot pays: a frame", FrameTimes.Jackpot(FrameTimes.Small), "ms", most: 4);
table.Add("formula, a code is found: a frame", FrameTimes.Code(FrameTimes.Small), "ms", most: 4);
table.Add("special stickers, the next wall: a frame", FrameTimes.Doors(FrameTimes.Small), "ms", most: 4);
table.Add("puzzle, a picture is finished: a frame", FrameTimes.Picture(FrameTimes.Small), "ms", most: 4);
table.Add("lava quest, a group jumps: a frame", FrameTimes.Lava(FrameTimes.Small), "ms", most: 4);
table.Add("milestones, the player walks: a frame", FrameTimes.Road(FrameTimes.Small), "ms", most: 4);
table.Add("dice board, the wheel turns: a frame", FrameTimes.Wheel(FrameTimes.Small), "ms", most: 4);
table.Add("1,000 nodes moved and laid out", LayoutTimes.Rearranged(), "ms", most: 2);
table.Add("1,000 texts changed and laid out", LayoutTimes.Rewritten(), "ms", most: 2);
table.Add("a view read from its file", ViewTimes.Read(), "ms");
table.Add("a copy of it made", ViewTimes.Copied(), "ms", most: 1);
// At this limit one message may take 10 microseconds to be decoded and encoded; a roll in the next
// row may take 20.
table.Add("messages decoded and encoded a second", Rates.Messages(), "", least: 100_000);
table.Add("all moves of a roll found, a second", Rates.Moves(), "", least: 50_000);
// Where no window can be shown, the message is printed in place of a row, and the exit code rests
// on the other figures.
try
{
    table.Add("still window: of one core", IdleCost.Window(seconds: 6), "%", most: 0.5);
}
catch (PlatformException error)
{
    Console.WriteLine($"still window: {error.Message}");
}
return table.IsGood ? 0 : 1;
