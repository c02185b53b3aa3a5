using static Kestrune.LocalServer.Features.FormulaProgress;

namespace Kestrune.LocalServer.Features;

/// <summary>The rules of the formula: how codes are hidden, and how rows are judged.</summary>
public sealed class FormulaRules(FormulaPlan plan, Random chance)
{
    /// <summary>The number of colours, which are counted from 1.</summary>
    private const int Colors = 8;

    /// <summary>Hides a new code, and lays out its orbs, its empty row and its gifts.</summary>
    public void Hide(FormulaProgress progress)
    {
        var tier = plan.TierAt(progress.Tier);
        progress.Bank = [.. Draw(Enumerable.Range(1, Colors), tier.Colors).Order()];
        progress.Code = [.. Draw(progress.Bank, tier.Places)];
        progress.Row = [.. progress.Code.Select(_ => new Place())];
        progress.History = [];
        progress.Gifts =
        [
            .. Draw(Enumerable.Range(0, tier.Places), tier.Gifts)
                .Select(place => new Surprise(place, plan.Gifts[chance.Next(plan.Gifts.Length)])),
        ];
    }

    /// <summary>Lays an orb at the first free place. A full row is judged, and the right orbs stay.</summary>
    /// <returns>Null when there is no such orb, or it lies in the row already.</returns>
    public Guess? Lay(FormulaProgress progress, int orb)
    {
        var place = progress.Row.FindIndex(other => other.Orb == null);
        if (orb < 0 || orb >= progress.Bank.Count || place < 0 || progress.Row.Exists(other => other.Orb == orb))
            return null;
        progress.Row[place] = new(orb);
        return progress.Row.Exists(other => other.Orb == null) ? new(place) : Judge(progress, place);
    }

    /// <summary>Takes an orb back from the row, unless it was judged already.</summary>
    /// <returns>The orb's place in the bank; null when there is nothing to take back.</returns>
    public static int? TakeBack(FormulaProgress progress, int place)
    {
        if (progress.Row.ElementAtOrDefault(place) is not { Orb: { } orb, IsRight: false })
            return null;
        progress.Row[place] = new();
        return orb;
    }

    private Guess Judge(FormulaProgress progress, int place)
    {
        var row = progress.Row.Select((laid, index) => Judge(progress, index, progress.Bank[laid.Orb!.Value])).ToList();
        progress.History.Add(row);
        if (progress.History.Count > plan.History)
            progress.History.RemoveAt(0);
        progress.Row =
        [
            .. progress.Row.Zip(row, (laid, orb) => orb.IsRight ? laid with { IsRight = true } : new Place()),
        ];
        var gifts = progress.Gifts.Where(gift => row[gift.Place].IsRight).ToArray();
        progress.Gifts.RemoveAll(gifts.Contains);
        var (bars, misses) = Math.DivRem(progress.Misses + row.Count(orb => !orb.IsRight), plan.Misses.Cap);
        progress.Misses = misses;
        return new(place, row, bars * plan.Misses.Guesses, gifts);
    }

    private static Orb Judge(FormulaProgress progress, int place, int color) =>
        new(color, progress.Code[place] == color);

    private IEnumerable<int> Draw(IEnumerable<int> from, int count)
    {
        var all = from.ToArray();
        chance.Shuffle(all);
        return all.Take(count);
    }
}

/// <summary>What follows when an orb is laid.</summary>
/// <param name="Place">The place in the row where it was laid.</param>
/// <param name="Judged">The judged row; null while the row isn't full.</param>
/// <param name="Guesses">The guesses that the bar of misses has brought.</param>
/// <param name="Gifts">The gifts that the right orbs of a judged row have won; null while the row isn't full.</param>
public sealed record Guess(int Place, List<Orb>? Judged = null, int Guesses = 0, Surprise[]? Gifts = null)
{
    public bool IsFound => Judged?.TrueForAll(orb => orb.IsRight) == true;
}
