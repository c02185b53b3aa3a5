namespace Kestrune.Client.Features.Events;

/// <summary>Picture puzzles; no plan is active, and pieces wait for the next one.</summary>
public class BgPuzzleController
{
    public int pieces { get; private set; }

    public void TryUpdatePuzzlesFromGoods(QuillmarGoodsList goods) => pieces += goods.GetQuantityOfType<GoodPuzzle>();
}
