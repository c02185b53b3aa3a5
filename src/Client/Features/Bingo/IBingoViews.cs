using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The view of the large bingo cards.</summary>
public interface ICardGroupView
{
    IEnumerator CollectTier(int tierIndex, QuillmarGoodsList goods);

    /// <summary>Turns a completed card to gold.</summary>
    IEnumerator SetAsReadyToCollect(int tierIndex);

    /// <summary>Turns to the page on which a card lies.</summary>
    IEnumerator CenterTier(int tierIndex);

    /// <summary>
    /// Shows on a card which tiles are marked, lose their ice or get a bomb, before the model has these changes.
    /// </summary>
    IEnumerator MarkCard(TierUpdateDataModel update);

    /// <summary>Shows the lines of a card that have just become full.</summary>
    IEnumerator UpdateCardBingoes(int tierIndex);

    IEnumerator MagnetizeTiles(int tierIndex, int tileIndex_1, int tileIndex_2);

    IEnumerator MeltTile(int tierIndex, int tileIndex);

    void HighlightTile(int tierIndex, int tileIndex);

    void RemoveHighlightFromTile(int tierIndex, int tileIndex);

    /// <summary>Shows a tile as one that can be chosen, in place of its highlight.</summary>
    void PlayTileReadyForSelectionAnimation(int tierIndex, int tileIndex);

    void DisableBomb(int tierIndex, int tileIndex);

    /// <summary>Lets a crate land on a tile.</summary>
    void AddNewCrateTile(int tierIndex, int tileIndex, QuillmarGoodsList goods);

    /// <summary>Puts the checker on a marked tile down once more, so that the player sees which tile it is.</summary>
    IEnumerator RepeatMark(int tierIndex, int tileIndex);

    void NextPage();

    void PreviousPage();

    /// <summary>The place in the scene from which the star of a collected card flies.</summary>
    SKPoint CardTierOrigin(int tierIndex);

    SKPoint GetTileWorldPosition(int tierIndex, int tileIndex);

    /// <summary>Shows on which tiles the chosen booster can be used.</summary>
    void SetBoosterSelectionState();

    void HideBoosterSelectionState();
}

/// <summary>The small cards, which pay boosters.</summary>
public interface IMiniTierGroupView
{
    IEnumerator MarkCard(TierUpdateDataModel update);

    IEnumerator CollectTier(int index, QuillmarGoodsList? goods);

    void UpdateNewMiniTier(int index);
}

/// <summary>The machine that fires the drawn balls.</summary>
public interface IBingoDrawnBallsView
{
    /// <param name="balls">The numbers of the balls.</param>
    /// <param name="bombs">The kinds of the bombs that the draw lays or sets off.</param>
    IEnumerator ShowBallsDrawn(IReadOnlyList<int> balls, IReadOnlyList<int> bombs);
}

/// <summary>
/// The bar that fills when drawn numbers are already marked on a card. When it is full, it pays a booster or a crate, or marks a
/// random tile.
/// </summary>
public interface IBoostProgressBar
{
    /// <param name="passedThreshold">Whether the bar has become full, and pays.</param>
    /// <param name="boosterKey">The name of the booster, crate or random mark that the bar pays.</param>
    /// <param name="quantity">How many boosters the bar pays.</param>
    IEnumerator Progress(bool passedThreshold, string? boosterKey, int quantity);
}

/// <summary>The row of stars for the cards that the plan asks for.</summary>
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
    /// <param name="onClick">Called for a click beside the cards.</param>
    void Init(Action onClick);

    void FadeIn();

    void FadeOut();
}

/// <summary>Fades the buttons, balances and small cards of the lounge.</summary>
public interface IUIFade
{
    /// <param name="exceptions">The views that stay, and whether they can still be clicked.</param>
    IEnumerator FadeOut(params IReadOnlyList<(Node View, bool IsClickable)> exceptions);

    IEnumerator FadeIn();
}

/// <summary>Marks a view that doesn't fade with the rest of the lounge while a completed card waits to be collected.</summary>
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

/// <summary>Explains the chosen booster, and shows how it is used.</summary>
public interface IBoosterView
{
    void Show();

    void DisableView();

    IEnumerator OnBoosterUse(IReadOnlyList<SKPoint> tiles);
}

/// <summary>Shows the booster that melts ice.</summary>
public interface IBlockBreakerBoosterView : IBoosterView;

/// <summary>Shows the joker, which marks any tile.</summary>
public interface IJokerBoosterView : IBoosterView;

/// <summary>Shows the magnet, which links two tiles.</summary>
public interface IMagnetBoosterView : IBoosterView;

/// <summary>Lets won boosters fly to their buttons, and crates and random marks to their tiles.</summary>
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

/// <summary>The hand that shows the player which button draws balls.</summary>
public interface IFtueHand
{
    void Enable();

    void Disable();
}
