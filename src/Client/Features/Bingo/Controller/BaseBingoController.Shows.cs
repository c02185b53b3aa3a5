using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>What answers have changed is shown one after the other, and what was won is counted once.</summary>
public abstract partial class BaseBingoController
{
    /// <summary>What hit crates hold, and nobody has counted yet.</summary>
    private readonly List<QuillmarGoodsList> _hitCrates = [];

    /// <summary>They run one after the other.</summary>
    private readonly List<Routine> _shows = [];

    private bool isShowing => _shows.Exists(show => !show.IsDone);

    /// <summary>Whoever lets them fly from a hit crate counts them.</summary>
    /// <returns>False when they are counted already.</returns>
    public bool TakeCrateGoods(QuillmarGoodsList goods) => _hitCrates.Remove(goods);

    /// <summary>Shows what an answer has changed. The steps may free the lounge before their end.</summary>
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

    /// <summary>Nobody will see the rest; what was won with it is counted.</summary>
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
