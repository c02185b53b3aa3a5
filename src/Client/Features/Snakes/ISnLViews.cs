using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>A board of snakes and ladders: the regular one, or that of the exclusive stage.</summary>
public interface ISnLBoard : ICharacterBoardGameBoardView
{
    /// <summary>Lays out the board anew from the player's progress.</summary>
    void InitializeBoard();
}

/// <summary>The regular board of snakes and ladders, on which the player finishes a tier.</summary>
public interface ISnLRegularBoardView : ISnLBoard;

/// <summary>The board of the exclusive stage of snakes and ladders.</summary>
public interface ISnLExclusiveBoardView : ISnLBoard;

/// <summary>The player's token in snakes and ladders.</summary>
public interface ISnLCharacterView
{
    /// <summary>Puts the token on the player's tile.</summary>
    void UpdatePosition();

    /// <summary>Shows that the token has reached the last tile.</summary>
    IEnumerator PlayEndAnimationRoutine();
}

/// <summary>The camera of snakes and ladders, which shows a part of a long board.</summary>
public interface ISnLCameraView
{
    /// <summary>Whether the camera knows how much of the board it shows.</summary>
    bool cameraSizeInitalized { get; }

    /// <summary>The height of the part of the board that the camera shows.</summary>
    float GetWorldSpaceHeightForNormalCamera();

    /// <summary>Sets how far the camera can move over the regular board.</summary>
    /// <param name="foot">The lower left corner of what the camera can show, in the coordinates of the ground.</param>
    /// <param name="height">The height of what the camera can show.</param>
    void Confine(SKPoint foot, float height);

    /// <summary>Turns the camera to the player's tile, or to the whole exclusive stage.</summary>
    IEnumerator UpdateView();
}

/// <summary>A button that rolls the dice, with reels that show their numbers.</summary>
public interface IRollButton
{
    /// <summary>Lets the reels run until they show these numbers, one on each reel.</summary>
    IEnumerator RollRoutine(IReadOnlyList<int> diceValues);
}

/// <summary>The roll button for the regular board.</summary>
public interface IRegularRollButton : IRollButton;

/// <summary>The roll button of the exclusive stage.</summary>
public interface IExclusiveRollButton : IRollButton;

/// <summary>The curtain that covers the board while another one is laid out.</summary>
public interface ITransitionHandler
{
    IEnumerator EnterTierTransition();

    IEnumerator FinishTierTransition();

    /// <summary>Closes the curtain over the regular board at once, without its animation.</summary>
    void SetTierInsideIdle();

    IEnumerator EnterExclusiveTransition();

    IEnumerator FinishExclusiveTransition();

    /// <summary>Closes the curtain over the exclusive stage at once, without its animation.</summary>
    void SetExclusiveInsideIdle();

    IEnumerator EnterRegularTransition();

    IEnumerator FinishRegularTransition();
}

/// <summary>The meter that leads to a dice mania, a roll of several dice.</summary>
public interface IDiceManiaView
{
    /// <summary>Lets a token fly from a tile to the meter, which then rises.</summary>
    IEnumerator DiceManiaDelivery(int tileIndex);
}

/// <summary>Shows the goods that the player has won on a tile.</summary>
public interface ISnLGoodsDeliveryView
{
    /// <summary>Shows what a tile has given the player, above or below the token. The goods already belong to the player.</summary>
    /// <param name="isRandomGood">Whether the goods come out of a closed box.</param>
    IEnumerator OnTileGoodsReceived(QuillmarGoodsList goods, bool isRandomGood);
}

/// <summary>Shows the prize that was won in the exclusive stage, and pays it.</summary>
public interface IExclusiveTierCollector : IGoodsCollector;

/// <summary>Asks whether the player really wants to leave the exclusive stage.</summary>
public interface ISnlExclusiveExitView
{
    bool isWindowActive { get; }

    void OpenConfirmationWindow();

    void CloseConfirmationWindow();
}
