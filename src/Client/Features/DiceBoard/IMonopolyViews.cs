using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The tiles of the dice board.</summary>
public interface IBoardView
{
    int TilesAmount { get; }

    /// <returns>The node of a tile, or of the first tile if the id doesn't exist.</returns>
    Node GetTile(int tileId);

    /// <summary>Shows that the token passes a tile without stopping there.</summary>
    void OnTileSkip(int tileId);

    IEnumerator OnTileLand(int tileId, eTileType tileType);

    /// <summary>The animator of what lies on a tile; null when there is none.</summary>
    Animator? GetTileGoodsAnimator(int tileId);

    /// <summary>Plays the animation of what lies on a tile when the token has landed there.</summary>
    IEnumerator TileGoodsActivationRoutine(int tileId);
}

/// <summary>The player's token on the dice board.</summary>
public interface ICharacter
{
    Node Node { get; }

    IEnumerator MoveCharacter(int tileId, eMoveType moveType);

    /// <summary>Shows the prize of the last roll near the token.</summary>
    IEnumerator OnTileGoodsReceived();
}

/// <summary>The die that is thrown onto the board.</summary>
public interface IMonopolyDiceRoller
{
    IEnumerator RollDiceRoutine(int dice1, bool isInPrison);

    void HideDice();
}

/// <summary>The button that rolls the die.</summary>
public interface IRollButton
{
    Node Node { get; }

    /// <summary>Shows or hides the hand that points at the roll button.</summary>
    void SetFtueHand(bool isActive);
}

/// <summary>The boss of the tier, and the hits on him.</summary>
public interface IBossAnimator
{
    IEnumerator OnBossTakenDamage();

    IEnumerator OnBossDeath();
}

/// <summary>The view that lies over the board while the player is in prison.</summary>
public interface IPrison
{
    IEnumerator EnterPrisonRoutine();

    /// <summary>Shows how the player leaves the prison because the price has fallen to 0.</summary>
    IEnumerator LeavePrisonByGemsReachingZeroRoutine();

    IEnumerator LeavePrisonByPayingGemsOrAd();

    /// <summary>Shows how the player leaves the prison after rolling the right number.</summary>
    IEnumerator LeavePrisonByRollRoutine(int diceVal);
}

/// <summary>The gumball machine, which turns a full go bar into a chest.</summary>
public interface IGacha
{
    /// <summary>Raised when the ball with the chest breaks.</summary>
    Signal onBreakingBall { get; }

    IReadOnlyList<ChestGoods> legend { get; }

    IBaseFeature iBaseFeature { get; }

    bool isGoBarFull { get; }

    bool isOpen { get; }

    /// <summary>Closes the gumball machine, unless it is busy with a prize.</summary>
    void TryClose();

    /// <param name="controller">Shows and delivers the goods.</param>
    /// <param name="legend">What the chests can hold.</param>
    /// <param name="onClickEvent">Called when the player asks for the chest.</param>
    /// <param name="onEndEvent">Called when the machine was closed.</param>
    /// <param name="isGoBarFull">Whether there is a chest to win; otherwise the machine can only be looked at.</param>
    /// <param name="showFtue">Whether a hand points at the machine's handle.</param>
    void Init(
        IBaseFeature controller,
        IReadOnlyList<ChestGoods> legend,
        Action onClickEvent,
        Action onEndEvent,
        bool isGoBarFull,
        bool showFtue
    );

    /// <summary>Shows and pays the goods in the chest, and then closes the gumball machine.</summary>
    IEnumerator OpenPrize(int chestRarity, QuillmarGoodsList goods);

    void Close();
}

/// <summary>The camera of the board, which follows the token and zooms to what matters.</summary>
public interface ICameraView : IFeatureCameraView
{
    IEnumerator ZoomToTarget(SKPoint targetPosition, float zoomRatio, float duration, Ease? ease = null);

    /// <summary>Shows the whole board.</summary>
    IEnumerator ChangeToCenterCamera(float duration, Ease? ease = null);

    IEnumerator ReturnToPlayerFollowCam(float duration, Ease? ease = null);

    /// <summary>Shows the token during a turn, and otherwise the whole board.</summary>
    void ReturnToApporiateNormalCamera();
}
