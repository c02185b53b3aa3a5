using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>A board of the lounge: the tier's, or that of the exclusive stage.</summary>
public interface ISnLBoard : ICharacterBoardGameBoardView
{
    /// <summary>Lays out the board as the progress says, even if it was laid out before.</summary>
    void InitializeBoard();
}

/// <summary>The board of the present tier.</summary>
public interface ISnLRegularBoardView : ISnLBoard;

/// <summary>The board of the exclusive stage.</summary>
public interface ISnLExclusiveBoardView : ISnLBoard;

/// <summary>The player's token.</summary>
public interface ISnLCharacterView
{
    /// <summary>Puts the token on the player's tile.</summary>
    void UpdatePosition();

    /// <summary>Shows that the token has reached the last tile.</summary>
    IEnumerator PlayEndAnimationRoutine();
}

/// <summary>The camera, which shows a part of a long board.</summary>
public interface ISnLCameraView
{
    /// <summary>Whether the camera knows how much of the board it shows.</summary>
    bool cameraSizeInitalized { get; }

    /// <summary>The height of the part of the board that the camera shows.</summary>
    float GetWorldSpaceHeightForNormalCamera();

    /// <summary>Sets the part of the tier's board that the camera can show.</summary>
    /// <param name="foot">The lower left corner of the board, on the ground.</param>
    /// <param name="height">The height of the board.</param>
    void Confine(SKPoint foot, float height);

    /// <summary>Shows the player's tile, or the whole exclusive stage.</summary>
    IEnumerator UpdateView();
}

/// <summary>A button with reels that show what was rolled.</summary>
public interface IRollButton
{
    /// <summary>Lets the reels run until they show these numbers, one on each reel.</summary>
    IEnumerator RollRoutine(IReadOnlyList<int> diceValues);
}

/// <summary>The roll button for the tier's board.</summary>
public interface IRegularRollButton : IRollButton;

/// <summary>The roll button of the exclusive stage.</summary>
public interface IExclusiveRollButton : IRollButton;

/// <summary>The curtain that covers the board while another one is laid out.</summary>
public interface ITransitionHandler
{
    IEnumerator EnterTierTransition();

    IEnumerator FinishTierTransition();

    /// <summary>Covers the board at once, without the closing animation.</summary>
    void SetTierInsideIdle();

    IEnumerator EnterExclusiveTransition();

    IEnumerator FinishExclusiveTransition();

    /// <inheritdoc cref="SetTierInsideIdle"/>
    void SetExclusiveInsideIdle();

    IEnumerator EnterRegularTransition();

    IEnumerator FinishRegularTransition();
}

/// <summary>The meter that leads to a dice mania, a roll of many dice.</summary>
public interface IDiceManiaView
{
    /// <summary>Lets a token fly from a tile to the meter, which then rises.</summary>
    IEnumerator DiceManiaDelivery(int tileIndex);
}

/// <summary>Shows what a tile has given.</summary>
public interface ISnLGoodsDeliveryView
{
    /// <summary>Shows above or below the player's token the goods that a tile has given. They are counted already.</summary>
    /// <param name="isRandomGood">Whether the goods come out of a closed box.</param>
    IEnumerator OnTileGoodsReceived(QuillmarGoodsList goods, bool isRandomGood);
}

/// <summary>Pays the prize of the exclusive stage.</summary>
public interface IExclusiveTierCollector : IGoodsCollector;

/// <summary>Asks whether the player really wants to leave the exclusive stage.</summary>
public interface ISnlExclusiveExitView
{
    bool isWindowActive { get; }

    void OpenConfirmationWindow();

    void CloseConfirmationWindow();
}
