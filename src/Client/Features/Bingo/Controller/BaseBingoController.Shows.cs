using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>
/// The part of the bingo's controller that shows changes one after the other, and counts the goods of hit crates only once.
/// </summary>
public abstract partial class BaseBingoController
{
    /// <summary>The goods of hit crates that weren't added to the player's balances yet.</summary>
    private readonly List<QuillmarGoodsList> _hitCrates = [];

    /// <summary>
    /// The shows that were started, each of which waits for the one before. Ended ones stay until the next begins.
    /// </summary>
    private readonly List<Routine> _shows = [];

    private bool isShowing => _shows.Exists(show => !show.IsDone);

    /// <summary>Removes the goods of a hit crate from those that are still to be counted, since the caller pays them.</summary>
    /// <returns>False when the player's balances already contain the goods.</returns>
    public bool TakeCrateGoods(QuillmarGoodsList goods) => _hitCrates.Remove(goods);

    /// <summary>
    /// Shows step by step what an answer of the server has changed, once earlier shows have ended. The steps may free the lounge
    /// early.
    /// </summary>
    private void Show(string reason, Func<LoungeHold, IEnumerator> steps)
    {
        _shows.RemoveAll(show => show.IsDone);
        _shows.Add(baseFeature.StartRoutine(After(_shows.LastOrDefault(), Hold(reason), steps)));
    }

    private static IEnumerator After(Routine? last, LoungeHold hold, Func<LoungeHold, IEnumerator> steps)
    {
        using (hold)
        {
            if (last != null)
                yield return last;
            yield return steps(hold);
        }
    }

    /// <summary>Breaks all shows off, and counts the goods of crates that were hit in them.</summary>
    private void EndShow()
    {
        _shows.ForEach(baseFeature.StopRoutine);
        _shows.Clear();
        CountHitCrates();
    }

    internal void HitCrates(TierUpdateDataModel update) =>
        _hitCrates.AddRange(
            update.daubedTiles.Select(tile => GetTileGoods(update.tierIndex, tile)).OfType<QuillmarGoodsList>()
        );

    protected void CountHitCrates()
    {
        var unseen = _hitCrates.ToArray();
        _hitCrates.Clear();
        foreach (var goods in unseen)
            baseFeature.UpdateGoods(goods);
    }
}
