using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Tiles;

/// <summary>The bar of tiles. Its routines end when the player has seen what they show.</summary>
public interface ITileContainerView
{
    /// <summary>Moves tiles one place to the right, to make room for a new one.</summary>
    /// <param name="fromIndex">The place of the new tile.</param>
    /// <param name="shiftedTilesAmount">How many places to the right of the new tile have to be shown anew.</param>
    /// <param name="snapshot">The bar with the new tile in its place.</param>
    IEnumerator ShiftTilesRight(int fromIndex, int shiftedTilesAmount, List<TileMatchingTileModel> snapshot);

    /// <summary>Closes a gap in the bar by moving the tiles on its right to the left.</summary>
    /// <param name="firstEmptyIndex">The first place of the gap.</param>
    /// <param name="shiftedAmount">The width of the gap, in places.</param>
    /// <param name="snapshot">The tiles as they lay before the gap arose.</param>
    IEnumerator ShiftTilesLeft(int firstEmptyIndex, int shiftedAmount, List<TileMatchingTileModel> snapshot);

    /// <summary>Lets a drawn tile fly from the tower in the middle to its place in the bar.</summary>
    /// <param name="stackIndex">The index of the clicked tower, which then brings the next tile to the middle.</param>
    IEnumerator PlaceNewTile(int stackIndex, int placementIndex, TileMatchingTileModel tileData);

    /// <summary>Lets a twin fly from its booster's button to its place in the bar.</summary>
    IEnumerator PlaceTwinTileFromBooster(int placementIndex, TileMatchingTileModel tileData);

    /// <summary>Shows how a twin in the bar turns into a fruit.</summary>
    IEnumerator RevealTwins(int index, TileMatchingTileModel tileData);

    /// <summary>Lets a booster tile fly to the booster bar.</summary>
    IEnumerator DeliverBoosterToDuplicateBar(int index, Node target);

    /// <summary>Lets a gift disappear from the bar.</summary>
    IEnumerator DoTileGoodsAnimation(int index);

    /// <summary>Turns a mini jackpot into stars, which fly to the tier.</summary>
    IEnumerator DeliverSingleToTier(int index, List<TileMatchingTileModel> snapshot, int tierProgressDelta);

    /// <summary>Turns three matching tiles into stars, which fly to the tier, and closes the gap.</summary>
    IEnumerator DeliverMatchThreeToTier(int startIndex, List<TileMatchingTileModel> snapshot, int tierProgressDelta);

    /// <summary>Turns all tiles in the bar into stars, which fly to the tier.</summary>
    IEnumerator DeliverAllTilesOnRevive(List<TileMatchingTileModel> snapshot, int tierProgressDelta);

    /// <summary>Lets all tiles fall out of the bar, because the player has given them up.</summary>
    IEnumerator ShowFailAnimationRoutine();

    /// <summary>Opens the last place of the bar.</summary>
    IEnumerator ShowUsePlusOneUnlockAnimation();

    IEnumerator ShowHammerBoosterTileBreakAnimation(int tileIndex);

    /// <summary>Lets the player click the tile that the hammer should break.</summary>
    void ShowTilesForHammerSelection();

    void DisableTilesHammerSelection();

    /// <summary>Finds the node of a place in the bar by its index, which counts from the left.</summary>
    Node GetTileView(int index);
}

/// <summary>The towers from which tiles are drawn.</summary>
public interface ITileStacksView
{
    Node Node { get; }

    /// <summary>Finds the tower at a point of the scene.</summary>
    /// <returns>The tower's index; null if there is none.</returns>
    int? FindStack(SKPoint at);

    /// <summary>The point of the scene at which the next tile lies. It is the same for all towers.</summary>
    SKPoint GetNextTilePosition(int stackIndex);

    /// <summary>Hides the next tile on its tower, since it now flies to the bar.</summary>
    void HideNextTile(int stackIndex);

    /// <summary>Shows how the clicked tower replaces the tile that was just drawn.</summary>
    IEnumerator DoRestockAnimationRoutine(int stackIndex);
}

/// <summary>Shows the steps of the momentum, by which quick matches bring more stars.</summary>
public interface ITileContainerMomentumView
{
    IEnumerator GoUpMomentum(int momentumIndex);

    IEnumerator DropMomentum(int previousIndex);
}

/// <summary>A view that glows while there is momentum.</summary>
public interface IMomentumImpactedView
{
    void OnMomentumStart();

    void OnMomentumEnd();
}

/// <summary>The bar that booster tiles fill, and that gives the player a booster when it is full.</summary>
public interface ITileMatchingBoosterProgressBarView
{
    Node Node { get; }

    /// <summary>Fills the bar completely, and lets the booster fly to its button, which then shows the new balance.</summary>
    IEnumerator FillComplete(QuillmarGood booster, int newBalance);

    void FillPartial();
}

/// <summary>The button with which the player uses a booster.</summary>
public interface ITileMatchingBoosterButtonView
{
    Node Node { get; }

    /// <summary>Called when a booster from the full booster bar has arrived at the button.</summary>
    void OnDeliveryComplete(int newTotalAmount);
}

/// <summary>The button of the hammer, which smashes a tile.</summary>
public interface IHammerBoosterButtonView : ITileMatchingBoosterButtonView
{
    /// <summary>Lifts the button above the darkness that covers the lounge while the hammer is in use.</summary>
    void PullUp();

    void PullDown();
}

/// <summary>The button that adds a twin to the bar.</summary>
public interface ITwinTileBoosterButtonView : ITileMatchingBoosterButtonView;

/// <summary>The button of the booster that opens another place in the bar.</summary>
public interface IPLusOneBoosterButtonView : ITileMatchingBoosterButtonView;

/// <summary>Lets a booster fly from the full booster bar to its button.</summary>
public interface ITileMatchingBoosterDeliveryView
{
    IEnumerator DeliverBoosterFromUI(QuillmarGood booster, Node startPoint, int newTotalAmount);
}

/// <summary>Asks the player to choose a tile for the hammer.</summary>
public interface IActiveHammerBoosterView : ITileMatchingSecondryView
{
    void Show();

    void Hide();
}

/// <summary>Shows how many stars the player has in the current tier.</summary>
public interface ITileMatchingTierView
{
    Node Node { get; }

    /// <summary>The place in the scene to which stars fly.</summary>
    SKPoint starsDeliveryPosition { get; }

    /// <summary>Fills the tier's bar with the stars that have arrived.</summary>
    IEnumerator StartStarsDeliveryRoutine();
}

/// <summary>Shows the prize for all tiers together.</summary>
public interface ITileMatchingPlanView
{
    Node Node { get; }
}

/// <summary>Lets the towers of tiles come down when the lounge opens.</summary>
public interface ITileMatchingEntranceTimeline
{
    IEnumerator PlayEntrance();
}

/// <summary>The button that lets the player choose a lucky die.</summary>
public interface ITileMatchingDieSelectButtonView
{
    Node Node { get; }
}

/// <summary>Lets the player choose the lucky die.</summary>
public interface ITileMatchingDieSelectionView : ITileMatchingSecondryView
{
    void Open();
}

/// <summary>Tells the player why a booster can't be used now.</summary>
public interface ITileNotificationView
{
    void ShowHammerNotification();

    void ShowTwinNotification();

    void ShowPlusOneNotification();
}

/// <summary>Shows how a gift opens.</summary>
public interface ITileMatchingGiftView
{
    /// <summary>Opens a gift and shows its goods, which the player already owns.</summary>
    IEnumerator StartOpenGiftRoutine(QuillmarGoodsList goods, Node from);
}

/// <summary>The introduction to tile matching, which begins with a draw.</summary>
public interface ITileMatchingMainFtueView : ITileMatchingSecondryView
{
    /// <summary>
    /// Begins the introduction, and ends when the player can draw. After the last step,
    /// <see cref="BaseTileMatchingController.OnMainFtueFinish"/> is called.
    /// </summary>
    IEnumerator StartFtue();
}

/// <summary>Explains a kind of tile that the player has drawn for the first time in a plan.</summary>
public interface ITileMatchingNewTileFtueView : ITileMatchingSecondryView
{
    IEnumerator ShowFtue(TileMatchingTileModel tile);
}

/// <summary>Explains matches when the player makes the first one in a plan.</summary>
public interface ITileMatchingMatchThreeFtueView : ITileMatchingSecondryView
{
    IEnumerator ShowFtue();
}

/// <summary>A view over the lounge that handles the Escape key.</summary>
public interface ITileMatchingSecondryView
{
    eSecondryViewState viewState { get; }

    bool isActive { get; }

    void HandleBackClick();
}

/// <summary>The kinds of views that can lie over the lounge of tile matching.</summary>
public enum eSecondryViewState
{
    none = 0,
    dieSelection = 1,
    newTileFtue = 2,
    matchThreeFtue = 3,
    mainFtue = 4,
    collection = 5,
    activeHammer = 6,
    revive = 7,
}
