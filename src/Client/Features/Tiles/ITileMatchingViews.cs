using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Tiles;

/// <summary>The bar of tiles. What returns a routine ends when it was seen.</summary>
public interface ITileContainerView
{
    /// <summary>Makes room: so many places behind this one take their tiles from the left.</summary>
    IEnumerator ShiftTilesRight(int fromIndex, int shiftedTilesAmount, List<TileMatchingTileModel> snapshot);

    /// <summary>Closes a gap.</summary>
    IEnumerator ShiftTilesLeft(int firstEmptyIndex, int shiftedAmount, List<TileMatchingTileModel> snapshot);

    /// <summary>The tile flies from its stack to its place.</summary>
    IEnumerator PlaceNewTile(int stackIndex, int placementIndex, TileMatchingTileModel tileData);

    /// <summary>The same from the twin's button.</summary>
    IEnumerator PlaceTwinTileFromBooster(int placementIndex, TileMatchingTileModel tileData);

    /// <summary>The twin turns into this tile.</summary>
    IEnumerator RevealTwins(int index, TileMatchingTileModel tileData);

    /// <summary>The tile flies to the booster bar.</summary>
    IEnumerator DeliverBoosterToDuplicateBar(int index, Node target);

    /// <summary>The gift leaves its place.</summary>
    IEnumerator DoTileGoodsAnimation(int index);

    /// <summary>A mini jackpot turns into stars, which fly to the tier.</summary>
    IEnumerator DeliverSingleToTier(int index, List<TileMatchingTileModel> snapshot, int tierProgressDelta);

    /// <summary>Three alike do, and the bar closes up.</summary>
    IEnumerator DeliverMatchThreeToTier(int startIndex, List<TileMatchingTileModel> snapshot, int tierProgressDelta);

    /// <summary>All of them do.</summary>
    IEnumerator DeliverAllTilesOnRevive(List<TileMatchingTileModel> snapshot, int tierProgressDelta);

    /// <summary>The player has given up: all tiles fall.</summary>
    IEnumerator ShowFailAnimationRoutine();

    /// <summary>The last place opens.</summary>
    IEnumerator ShowUsePlusOneUnlockAnimation();

    IEnumerator ShowHammerBoosterTileBreakAnimation(int tileIndex);

    /// <summary>Tiles can be clicked, to break one.</summary>
    void ShowTilesForHammerSelection();

    void DisableTilesHammerSelection();

    /// <summary>Where a tile lies.</summary>
    Node GetTileView(int index);
}

/// <summary>The towers from which tiles are drawn.</summary>
public interface ITileStacksView
{
    Node Node { get; }

    /// <summary>In the whole scene.</summary>
    SKPoint GetNextTilePosition(int stackIndex);

    /// <summary>It is on its way.</summary>
    void HideNextTile(int stackIndex);

    /// <summary>Another tile takes its place.</summary>
    IEnumerator DoRestockAnimationRoutine(int stackIndex);
}

/// <summary>The steps of the momentum.</summary>
public interface ITileContainerMomentumView
{
    IEnumerator GoUpMomentum(int momentumIndex);

    IEnumerator DropMomentum(int previousIndex);
}

/// <summary>Glows while there is momentum.</summary>
public interface IMomentumImpactedView
{
    void OnMomentumStart();

    void OnMomentumEnd();
}

/// <summary>The bar that brings boosters.</summary>
public interface ITileMatchingBoosterProgressBarView
{
    Node Node { get; }

    /// <summary>It is full: the booster flies to its button, which then shows this number.</summary>
    IEnumerator FillComplete(QuillmarGood booster, int newBalance);

    void FillPartial();
}

/// <summary>Uses a booster.</summary>
public interface ITileMatchingBoosterButtonView
{
    Node Node { get; }

    /// <summary>A booster has flown to it.</summary>
    void OnDeliveryComplete(int newTotalAmount);
}

public interface IHammerBoosterButtonView : ITileMatchingBoosterButtonView
{
    /// <summary>The hammer is in the player's hand, and its button lies over what is dark.</summary>
    void PullUp();

    void PullDown();
}

public interface ITwinTileBoosterButtonView : ITileMatchingBoosterButtonView;

public interface IPLusOneBoosterButtonView : ITileMatchingBoosterButtonView;

/// <summary>A booster on its way from the full bar to its button.</summary>
public interface ITileMatchingBoosterDeliveryView
{
    IEnumerator DeliverBoosterFromUI(QuillmarGood booster, Node startPoint, int newTotalAmount);
}

/// <summary>Says that a tile has to be chosen.</summary>
public interface IActiveHammerBoosterView : ITileMatchingSecondryView
{
    void Show();

    void Hide();
}

/// <summary>The stars of the tier.</summary>
public interface ITileMatchingTierView
{
    Node Node { get; }

    /// <summary>Where stars arrive, in the whole scene.</summary>
    SKPoint starsDeliveryPosition { get; }

    /// <summary>They have arrived, and the bar fills.</summary>
    IEnumerator StartStarsDeliveryRoutine();
}

/// <summary>The great prize.</summary>
public interface ITileMatchingPlanView
{
    Node Node { get; }
}

public interface ITileMatchingEntranceTimeline
{
    IEnumerator PlayEntrance();
}

public interface ITileMatchingDieSelectButtonView
{
    Node Node { get; }
}

public interface ITileMatchingDieSelectionView : ITileMatchingSecondryView
{
    void Open();
}

/// <summary>Says why a booster can't be used now.</summary>
public interface ITileNotificationView
{
    void ShowHammerNotification();

    void ShowTwinNotification();

    void ShowPlusOneNotification();
}

/// <summary>A gift, which opens.</summary>
public interface ITileMatchingGiftView
{
    /// <summary>Only shows the goods: they are counted already.</summary>
    IEnumerator StartOpenGiftRoutine(QuillmarGoodsList goods, Node from);
}

/// <summary>Leads through the first draw.</summary>
public interface ITileMatchingMainFtueView : ITileMatchingSecondryView
{
    /// <summary>Ends when the player may draw; <see cref="BaseTileMatchingController.OnMainFtueFinish"/> says that all was seen.</summary>
    IEnumerator StartFtue();
}

/// <summary>Explains a kind of tile that the player hasn't met before.</summary>
public interface ITileMatchingNewTileFtueView : ITileMatchingSecondryView
{
    IEnumerator ShowFtue(TileMatchingTileModel tile);
}

/// <summary>Explains the first match.</summary>
public interface ITileMatchingMatchThreeFtueView : ITileMatchingSecondryView
{
    IEnumerator ShowFtue();
}

/// <summary>Lies over the lounge, and takes the key that leads back.</summary>
public interface ITileMatchingSecondryView
{
    eSecondryViewState viewState { get; }

    bool isActive { get; }

    void HandleBackClick();
}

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
