/*
 * Keeps one large card for each tier of the controller's present plan and hands requests on to it.
 * The cards lie in _cards at their tier index; they are built when the model is set and built anew
 * when the plan changes, so an index counts only for the plan on show. Collecting, marking and
 * centring a tier are routines whose steps wait for one another, while paging is left to the
 * flipper.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>Shows the large bingo cards, and turns their pages.</summary>
public sealed class BingoCardGroupView : BingoLoungeModuleBase, ICardGroupView
{
    private readonly List<BingoCardView> _cards = [];

    [FromView]
    private readonly CardFlipper _flipper = null!;

    public IEnumerator CollectTier(int tierIndex, QuillmarGoodsList goods)
    {
        // The notice, when there is one, pays out and hides first, and only then does the card
        // take its collected look. Without a notice the look changes at once.
        if (controller.GetSubView<BingoCardWonView>() is { } moment)
            yield return moment.CollectionRoutine(goods);
        _cards[tierIndex].SetCollected();
    }

    /// <summary>
    /// The bursts run beside this routine, which just keeps time: 0.3 seconds for each group of
    /// tiles and 1 second at the end, so five groups take about 2.5 seconds.
    /// </summary>
    public IEnumerator SetAsReadyToCollect(int tierIndex) => _cards[tierIndex].SetAsReadyToCollect();

    public IEnumerator CenterTier(int tierIndex)
    {
        if (!_flipper.IsCardCurrentlyFocused(tierIndex, out var page))
            yield return _flipper.SetPageAsync(page);
    }

    public IEnumerator MarkCard(TierUpdateDataModel update)
    {
        var card = _cards[update.tierIndex];
        yield return card.MarkCard(update);
        // New bombs appear after the marks have had their time, and one by one, as each is waited
        // for.
        foreach (var bomb in update.bombTiles)
            yield return card.UpdateBombOnTile(bomb);
    }

    /// <summary>
    /// The card remembers the lines it has shown, so a second call without new ones plays no line
    /// again and only updates the dial.
    /// </summary>
    public IEnumerator UpdateCardBingoes(int tierIndex) => _cards[tierIndex].UpdateNewBingoes();

    public IEnumerator MagnetizeTiles(int tierIndex, int tileIndex_1, int tileIndex_2) =>
        _cards[tierIndex].MagnetizeTiles(tileIndex_1, tileIndex_2);

    public IEnumerator MeltTile(int tierIndex, int tileIndex) => _cards[tierIndex].MeltTile(tileIndex);

    public void HighlightTile(int tierIndex, int tileIndex) => _cards[tierIndex].HighlightTile(tileIndex);

    public void RemoveHighlightFromTile(int tierIndex, int tileIndex) =>
        _cards[tierIndex].RemoveHighlightFromTile(tileIndex);

    public void PlayTileReadyForSelectionAnimation(int tierIndex, int tileIndex) =>
        _cards[tierIndex].PlayReadyForSelection(tileIndex);

    public void DisableBomb(int tierIndex, int tileIndex) => _cards[tierIndex].DisableBomb(tileIndex);

    public void AddNewCrateTile(int tierIndex, int tileIndex, QuillmarGoodsList goods) =>
        _cards[tierIndex].AddNewCrateTile(tileIndex, goods);

    public IEnumerator RepeatMark(int tierIndex, int tileIndex) => _cards[tierIndex].RepeatMark(tileIndex);

    public void NextPage() => _flipper.NextPage();

    public void PreviousPage() => _flipper.PreviousPage();

    public SKPoint CardTierOrigin(int tierIndex) => _cards[tierIndex].CardTierOrigin;

    public SKPoint GetTileWorldPosition(int tierIndex, int tileIndex) => _cards[tierIndex].GetTilePosition(tileIndex);

    public void SetBoosterSelectionState() => _cards.ForEach(card => card.SetBoosterSelectionState());

    public void HideBoosterSelectionState() => _cards.ForEach(card => card.HideBoosterSelectionState());

    protected override void OnSetModel() => CreateCards();

    protected override void OnPlanChanged() => CreateCards();

    private void CreateCards()
    {
        // Nodes and list are emptied together; otherwise a tier index could lead to a card of the
        // earlier plan.
        RemoveAll(_flipper.Node);
        _cards.Clear();
        for (var i = 0; i < controller.tierCount; i++)
            _cards.Add(BingoCardView.Create(controller, i, _flipper.Node));
        _flipper.OrganizeItems();
    }
}
