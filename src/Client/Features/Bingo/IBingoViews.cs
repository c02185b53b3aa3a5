using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The cards. What returns a routine ends when it was seen.</summary>
public interface ICardGroupView
{
    IEnumerator CollectTier(int tierIndex, QuillmarGoodsList goods);

    /// <summary>The card is full, and shows its prize.</summary>
    IEnumerator SetAsReadyToCollect(int tierIndex);

    /// <summary>Turns to the page with the card.</summary>
    IEnumerator CenterTier(int tierIndex);

    /// <summary>Shows marks, melted ice and bombs; the model is still as it was before.</summary>
    IEnumerator MarkCard(TierUpdateDataModel update);

    /// <summary>Shows the lines that the model has more now.</summary>
    IEnumerator UpdateCardBingoes(int tierIndex);

    IEnumerator MagnetizeTiles(int tierIndex, int tileIndex_1, int tileIndex_2);

    IEnumerator MeltTile(int tierIndex, int tileIndex);

    IEnumerator HighlightTile(int tierIndex, int tileIndex);

    IEnumerator RemoveHighlightFromTile(int tierIndex, int tileIndex);

    /// <summary>A highlighted tile becomes one of those that can be chosen.</summary>
    IEnumerator PlayTileReadyForSelectionAnimation(int tierIndex, int tileIndex);

    void DisableBomb(int tierIndex, int tileIndex);

    /// <summary>Lets a crate land on a tile.</summary>
    void AddNewCrateTile(int tierIndex, int tileIndex, QuillmarGoodsList goods);

    void NextPage();

    void PreviousPage();

    /// <summary>Where the star begins to fly that a collected card brings.</summary>
    SKPoint CardTierOrigin(int tierIndex);

    SKPoint GetTileWorldPosition(int tierIndex, int tileIndex);

    /// <summary>Shows on which tiles the chosen booster can be used.</summary>
    void SetBoosterSelectionState();

    void HideBoosterSelectionState();
}

/// <summary>The small cards.</summary>
public interface IMiniTierGroupView
{
    IEnumerator MarkCard(TierUpdateDataModel update);

    IEnumerator CollectTier(int index, QuillmarGoodsList? goods);

    void UpdateNewMiniTier(int index);
}

/// <summary>The machine that fires the drawn balls.</summary>
public interface IBingoDrawnBallsView
{
    /// <param name="balls">Their numbers.</param>
    /// <param name="bombs">The kinds of bombs that come or go off.</param>
    IEnumerator ShowBallsDrawn(IReadOnlyList<int> balls, IReadOnlyList<int> bombs);
}

/// <summary>The bar that numbers fill which were marked before.</summary>
public interface IBoostProgressBar
{
    /// <param name="passedThreshold">It is full, and pays.</param>
    /// <param name="boosterKey">What it pays.</param>
    /// <param name="quantity">How much of it.</param>
    IEnumerator Progress(bool passedThreshold, string? boosterKey, int quantity);
}

/// <summary>The row of cards that the plan asks for.</summary>
public interface ITierProgress
{
    IEnumerator Progress(SKPoint origin);
}

/// <summary>Covers the lounge while other cards are laid out.</summary>
public interface INavigationOverlay
{
    IEnumerator FadeIn();

    IEnumerator FadeOut();
}

/// <summary>Darkens what lies behind the cards.</summary>
public interface IBingoExternalDarkenView
{
    /// <param name="onClick">What a click beside the cards does.</param>
    void Init(Action onClick);

    void FadeIn();

    void FadeOut();
}

/// <summary>Fades all of the lounge but the cards.</summary>
public interface IUIFade
{
    /// <param name="exceptions">What stays, and whether it can still be clicked.</param>
    IEnumerator FadeOut(params IReadOnlyList<(Node View, bool IsClickable)> exceptions);

    IEnumerator FadeIn();
}

/// <summary>Stays while the rest of the lounge fades because a card waits to be collected.</summary>
public interface IStaysWhileCollecting
{
    bool isClickable { get; }
}

/// <summary>The buttons of the boosters.</summary>
public interface IBoosterButtonGroupView
{
    void ShowSelected(string boosterKey);

    void HideSelected(string boosterKey);

    SKPoint GetBoosterSpriteWorldPosition(string boosterKey);

    Component? GetBoosterButton(string boosterKey);
}

/// <summary>Says what a chosen booster does, and shows how it is used.</summary>
public interface IBoosterView
{
    void Show();

    void DisableView();

    IEnumerator OnBoosterUse(IReadOnlyList<SKPoint> tiles);
}

public interface IBlockBreakerBoosterView : IBoosterView;

public interface IJokerBoosterView : IBoosterView;

public interface IMagnetBoosterView : IBoosterView;

/// <summary>Lets won boosters fly to their buttons, and crates to their tiles.</summary>
public interface IBoosterDelivery
{
    IEnumerator DeliverBooster(QuillmarGoodsList goods, SKPoint from);

    IEnumerator DeliverBoosterFromUI(string boosterKey, SKPoint from, int quantity);
}

/// <summary>Pays what was in a crate.</summary>
public interface IBingoUICrateDeliverer
{
    IEnumerator DeliverCrateGoods(QuillmarGoodsList goods, SKPoint from);
}

/// <summary>Points at what to press first.</summary>
public interface IFtueHand
{
    void Enable();

    void Disable();
}
