using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>A board of the lounge.</summary>
public interface ISnLBoard : ICharacterBoardGameBoardView
{
    /// <summary>Lays out what the progress says, also when it has done so before.</summary>
    void InitializeBoard();
}

public interface ISnLRegularBoardView : ISnLBoard;

/// <summary>The board whose rolls cost gems.</summary>
public interface ISnLExclusiveBoardView : ISnLBoard;

public interface ISnLCharacterView
{
    /// <summary>Puts the token where the player stands.</summary>
    void UpdatePosition();

    /// <summary>It has reached the last tile.</summary>
    IEnumerator PlayEndAnimationRoutine();
}

/// <summary>Looks at a part of a long board.</summary>
public interface ISnLCameraView
{
    /// <summary>It knows how much it sees.</summary>
    bool cameraSizeInitalized { get; }

    /// <summary>How much of the board it sees from top to bottom.</summary>
    float GetWorldSpaceHeightForNormalCamera();

    /// <summary>Says how far it may look on the tier's board.</summary>
    /// <param name="foot">Of the board, on the ground at its left edge.</param>
    /// <param name="height">From there upwards.</param>
    void Confine(SKPoint foot, float height);

    /// <summary>Goes to where the player stands.</summary>
    IEnumerator UpdateView();
}

public interface IRollButton
{
    /// <summary>Rolls these numbers, a reel for each.</summary>
    IEnumerator RollRoutine(IReadOnlyList<int> diceValues);
}

public interface IRegularRollButton : IRollButton;

public interface IExclusiveRollButton : IRollButton;

/// <summary>Covers the board while another one is laid out.</summary>
public interface ITransitionHandler
{
    IEnumerator EnterTierTransition();

    IEnumerator FinishTierTransition();

    /// <summary>It is covered already, without having been seen to close.</summary>
    void SetTierInsideIdle();

    IEnumerator EnterExclusiveTransition();

    IEnumerator FinishExclusiveTransition();

    /// <inheritdoc cref="SetTierInsideIdle"/>
    void SetExclusiveInsideIdle();

    IEnumerator EnterRegularTransition();

    IEnumerator FinishRegularTransition();
}

/// <summary>The meter that makes a roll of many dice.</summary>
public interface IDiceManiaView
{
    /// <summary>Something flies to it from a tile.</summary>
    IEnumerator DiceManiaDelivery(int tileIndex);
}

public interface ISnLGoodsDeliveryView
{
    /// <summary>Shows over the token what was won. It is counted already.</summary>
    /// <param name="isRandomGood">Comes out of a box that was closed.</param>
    IEnumerator OnTileGoodsReceived(QuillmarGoodsList goods, bool isRandomGood);
}

/// <summary>Shows the prize of the exclusive stage while it is collected.</summary>
public interface IExclusiveTierCollector : IGoodsCollector;

/// <summary>Asks whether the player really wants to leave the exclusive stage.</summary>
public interface ISnlExclusiveExitView
{
    bool isWindowActive { get; }

    void OpenConfirmationWindow();

    void CloseConfirmationWindow();
}
