/*
 * Checks FormulaRules directly on a progress object, with no desk or messages between. One test
 * follows a single code orb by orb; the other simulates many codes, with Choose picking orbs and
 * PlayGame earning guesses when they run out. The rules and the simulated dice draw from one
 * seeded Random, so a change in the number or order of draws changes the simulated results.
 */
namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests how rows of orbs are judged, and how many games a code takes.</summary>
public sealed class FormulaRulesTests
{
    private static readonly FormulaPlan Plan = FormulaPlan.Load();

    private readonly Random _chance = new(7);
    private readonly FormulaRules _rules;

    public FormulaRulesTests() => _rules = new(Plan, _chance);

    [Fact]
    public void A_full_row_is_judged_place_by_place_and_what_is_right_stays()
    {
        Good[] gift = [new(Good.Gems, 2)];
        var progress = new FormulaProgress
        {
            Bank = [1, 2, 4, 6],
            Code = [4, 1, 6],
            Row = [new(), new(), new()],
            Gifts = [new(0, gift), new(1, gift)],
            Misses = Plan.Misses.Cap - 1,
        };
        Assert.Equal(new Guess(0), _rules.Lay(progress, 2));
        // Orb 2 is already in the row, and index 4 lies beyond the four orbs of the bank.
        Assert.Null(_rules.Lay(progress, 2));
        Assert.Null(_rules.Lay(progress, 4));
        Assert.Equal(new Guess(1), _rules.Lay(progress, 1));
        Assert.Equal(1, FormulaRules.TakeBack(progress, 1));
        Assert.Null(FormulaRules.TakeBack(progress, 1));
        // Orb 3 goes to place 1, which the orb taken back has freed, and orb 0 then completes the
        // row.
        _rules.Lay(progress, 3);
        var judged = _rules.Lay(progress, 0)!;
        Assert.Equal([new(4, true), new(6, false), new(1, false)], judged.Judged!);
        // The two misses lift the count from one below the cap to one above it: the cap is paid
        // out in guesses and 1 remains.
        Assert.Equal((2, false, Plan.Misses.Guesses), (judged.Place, judged.IsFound, judged.Guesses));
        Assert.Equal([new(0, gift)], judged.Gifts!);
        Assert.Equal([new(2, true), new(), new()], progress.Row);
        Assert.Equal(1, progress.Misses);
        // An orb in its right place can't be taken back, and the gift there isn't paid again.
        Assert.Null(FormulaRules.TakeBack(progress, 0));
        _rules.Lay(progress, 0);
        var found = _rules.Lay(progress, 3)!;
        Assert.True(found.IsFound);
        Assert.Equal([new(1, gift)], found.Gifts!);
    }

    /// <summary>The player buys nothing, and only avoids laying an orb again where it was wrong.</summary>
    [Fact]
    public void Ten_thousand_codes_can_each_be_broken_with_what_games_bring()
    {
        const int Codes = 10_000;
        const int CodesOfAPlan = 10;
        var games = new int[Codes];
        // Both carry over from code to code, so spare guesses and a partly filled bar help with
        // the next one.
        var (guesses, items) = (0, 0);
        for (var code = 0; code < Codes; code++)
        {
            if (code % CodesOfAPlan == 0)
                guesses += Plan.Welcome;
            var progress = new FormulaProgress { Tier = code % CodesOfAPlan };
            _rules.Hide(progress);
            Assert.Distinct(progress.Code);
            // Starts empty for each code, since an orb that was wrong for the last one may be
            // right for this one.
            var wrong = new HashSet<(int Place, int Color)>();
            while (true)
            {
                // A game that fills no bar brings no guesses, so playing goes on until one does.
                for (; guesses == 0; games[code]++)
                    guesses += PlayGame(ref items);
                guesses--;
                var guess = _rules.Lay(progress, Choose(progress, wrong))!;
                guesses += guess.Guesses;
                if (guess.IsFound)
                    break;
                wrong.UnionWith(
                    (guess.Judged ?? [])
                        .Index()
                        .Where(orb => !orb.Item.IsRight)
                        .Select(orb => (orb.Index, orb.Item.Color))
                );
            }
        }
        // At least one code takes 3 games or more, and none takes more than 8.
        Assert.InRange(games.Max(), 3, 8);
        Assert.InRange(games.Average(), 1, 3);
    }

    private static int Choose(FormulaProgress progress, HashSet<(int Place, int Color)> wrong)
    {
        var place = progress.Row.FindIndex(other => other.Orb == null);
        var free = Enumerable
            .Range(0, progress.Bank.Count)
            .Where(orb => !progress.Row.Exists(other => other.Orb == orb))
            .ToArray();
        // The free orbs may all be known as wrong here, when the fitting one lies at an earlier
        // place. The row must still be filled to be judged, so the first free orb is laid.
        return free.FirstOrDefault(orb => !wrong.Contains((place, progress.Bank[orb])), free[0]);
    }

    /// <summary>Plays a short game whose stake is the player's whole measure, and returns the guesses that it brings.</summary>
    private int PlayGame(ref int items)
    {
        // Whole bars are counted before and after, and the rest stays in items. If the bar were
        // 500, going from 450 to 1010 would give 2 - 0 = 2 filled bars.
        var before = items / Plan.Bar;
        for (var i = 0; i < 18; i++)
            items += 4 * (_chance.Next(1, 7) + _chance.Next(1, 7));
        return (items / Plan.Bar - before) * Plan.Guesses;
    }
}
