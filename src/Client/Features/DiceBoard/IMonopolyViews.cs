using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>The tiles. What returns a routine ends when it was seen.</summary>
public interface IBoardView
{
    int TilesAmount { get; }

    /// <returns>The first one for an id that there isn't.</returns>
    Node GetTile(int tileId);

    /// <summary>The player's token has come past.</summary>
    void OnTileSkip(int tileId);

    IEnumerator OnTileLand(int tileId, eTileType tileType);

    /// <summary>That of what lies on the tile.</summary>
    Animator? GetTileGoodsAnimator(int tileId);

    /// <summary>What lies on the tile shows that somebody has landed there.</summary>
    IEnumerator TileGoodsActivationRoutine(int tileId);
}

/// <summary>The player's token.</summary>
public interface ICharacter
{
    Node Node { get; }

    IEnumerator MoveCharacter(int tileId, eMoveType moveType);

    /// <summary>Shows what the tile has won.</summary>
    IEnumerator OnTileGoodsReceived();
}

public interface IMonopolyDiceRoller
{
    IEnumerator RollDiceRoutine(int dice1, bool isInPrison);

    void HideDice();
}

public interface IRollButton
{
    Node Node { get; }

    /// <summary>Points a hand at it, or takes the hand away.</summary>
    void SetFtueHand(bool isActive);
}

/// <summary>The boss of the tier. The model has his new health before he is hit.</summary>
public interface IBossAnimator
{
    IEnumerator OnBossTakenDamage();

    IEnumerator OnBossDeath();
}

public interface IPrison
{
    IEnumerator EnterPrisonRoutine();

    /// <summary>Each roll makes it cheaper to leave, until it costs nothing.</summary>
    IEnumerator LeavePrisonByGemsReachingZeroRoutine();

    IEnumerator LeavePrisonByPayingGemsOrAd();

    /// <summary>The player has rolled the number that opens it.</summary>
    IEnumerator LeavePrisonByRollRoutine(int diceVal);
}

/// <summary>The machine that turns a full go bar into a chest.</summary>
public interface IGacha
{
    /// <summary>The ball breaks that the chest is in.</summary>
    Signal onBreakingBall { get; }

    IReadOnlyList<ChestGoods> legend { get; }

    IBaseFeature iBaseFeature { get; }

    bool isGoBarFull { get; }

    /// <summary>The player stands before it.</summary>
    bool isOpen { get; }

    /// <summary>Closes it, unless its prize is on the way.</summary>
    void TryClose();

    /// <param name="controller">Shows and delivers the goods.</param>
    /// <param name="legend">What there is to win.</param>
    /// <param name="onClickEvent">Asks for the chest.</param>
    /// <param name="onEndEvent">The machine was closed.</param>
    /// <param name="isGoBarFull">Otherwise it can only be looked at.</param>
    /// <param name="showFtue">The player has never used it.</param>
    void Init(
        IBaseFeature controller,
        IReadOnlyList<ChestGoods> legend,
        Action onClickEvent,
        Action onEndEvent,
        bool isGoBarFull,
        bool showFtue
    );

    /// <summary>Shows and pays what was won, and closes the machine.</summary>
    IEnumerator OpenPrize(int chestRarity, QuillmarGoodsList goods);

    void Close();
}

/// <summary>Looks at the board: it follows the token, and goes near to what matters.</summary>
public interface ICameraView : IFeatureCameraView
{
    IEnumerator ZoomToTarget(SKPoint targetPosition, float zoomRatio, float duration, Ease? ease = null);

    /// <summary>Shows the whole board.</summary>
    IEnumerator ChangeToCenterCamera(float duration, Ease? ease = null);

    IEnumerator ReturnToPlayerFollowCam(float duration, Ease? ease = null);

    /// <summary>Back to the token during a turn, else to where the player may look around.</summary>
    void ReturnToApporiateNormalCamera();
}
