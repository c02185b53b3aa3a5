using System.Globalization;
using Kestrune.LocalServer;
using Kestrune.SelfPlay;

const string help = """
    persons GAMES                how strong and how quick the server's opponents are, from table to table
    novice GAMES                 how the first ten games of so many newcomers end
    points GAMES                 what the best opponent wins at a table for points by counting these, from one who doesn't
    game NAME NAME SEED          a whole game between two of them, with what they overlooked
    match FILE FILE GAMES        one judgement against another
    learn FILE MINUTES [RATE]    lets a judgement play against itself and learn; a new file starts from nothing
    reflect FILE MINUTES [RATE]  the same, slowly and thoroughly, to finish with
    race FILE MINUTES [RATE]     the same for races alone, also for those in which lessons begin
    short …                      the same with three checkers a side
    """;

var start = Board.Start;
if (args is ["short", .. var ofShort])
    (start, args) = (Board.ShortStart, ofShort);

switch (args)
{
    case ["persons", var games]:
        foreach (var line in new Tournament(start).Play(int.Parse(games)))
            Console.WriteLine(line);
        return 0;
    case ["novice", var novices]:
        Console.WriteLine(new Tournament(start).PlayFirst(int.Parse(novices)));
        return 0;
    case ["points", var games]:
        Console.WriteLine(Tournament.PlayForPoints(int.Parse(games)));
        return 0;
    case ["game", var white, var black, var seed]:
        foreach (var line in Record.Of(white, black, start, int.Parse(seed)))
            Console.WriteLine(line);
        return 0;
    case ["match", var one, var other, var games]:
        Console.WriteLine(Contest.Play(School.Load(one), School.Load(other), start, int.Parse(games)));
        return 0;
    case ["learn" or "reflect" or "race", var file, var minutes, .. var rest]:
        var rate = rest.Length > 0 ? Number(rest[0]) : 0.03;
        School.Learn(
            file,
            start,
            TimeSpan.FromMinutes(Number(minutes)),
            (float)rate,
            args[0] switch
            {
                "learn" => teacher => teacher.PlayAndLearn(),
                "reflect" => teacher => teacher.PlayAndReflect(),
                _ => teacher => teacher.RaceAndReflect(),
            }
        );
        return 0;
    default:
        Console.WriteLine(help);
        return 2;
}

static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);
