using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>
/// The player's token: a pin with a picture, whose point stands on a tile. The type of the tile decides how the token moves on.
/// </summary>
public sealed class SnLCharacterView
    : LoungeModule<BaseSnLController>,
        ICharacterBoardGameCharacterView,
        ISnLCharacterView
{
    private static readonly MovementHandlerRegular _defaultMovementHandler = new();

    private static readonly MovementHandlerBase[] _movementHandlers =
    [
        new MovementHandlerLadder { startEase = Ease.OutQuad, endEase = Ease.OutQuad },
        new MovementHandlerSnake { climbEase = Ease.InOutSine },
        new MovementHandlerBooster
        {
            delayBeforeActivatingJumpAfterTileAnimationStarted = 0.16,
            climbEase = Ease.OutQuad,
        },
        new MovementHandlerBanana(),
        new MovementHandlerTeleport(),
        new MovementHandlerOneWayTeleport
        {
            waitBeforeCharacterStartTeleport = 0.2,
            waitBeforeCharacterEndTeleport = 0.2,
        },
    ];

    [FromView]
    private readonly Picture _userImage = null!;

    private int _lastTileIndex;

    public Node characterTransform => Node;

    public Animator anim => Node.Get<Animator>()!;

    /// <summary>The distance from the tile's middle: a little below it, so that the token hides less of the tile.</summary>
    public SKPoint offsetFromTilePosition => new(0, 6);

    public void UpdatePosition()
    {
        _lastTileIndex = controller.currentTileIndex;
        // The token may still be moving in a turn that was broken off.
        Node.Tween().Kill();
        anim.Play("idle");
        if (controller.GetCurrentActiveBoardView()?.TryGetTile(_lastTileIndex, out var tile) == true)
            Node.LocalPosition =
                Node.Parent!.FromWorld(tile.characterPositionTransform.WorldCenter) + offsetFromTilePosition;
    }

    public IEnumerator MoveCharacter(IReadOnlyList<int> tileIds, bool wasAwardedGoods)
    {
        if (controller.GetCurrentActiveBoardView() is not { } board)
            yield break;
        foreach (var (i, stop) in tileIds.Index())
        {
            // A die begins with a walk, even on a snake or a ladder on which a tester has put the token.
            var way = i == 0 ? _defaultMovementHandler : GetMovementHandler(board, stop);
            yield return way.HandleMovement(_lastTileIndex, stop, board, this);
            _lastTileIndex = stop;
            services.PlaySound(SnLLounge.SOUND_TILE_LAND);
            yield return board.OnTileLand(stop, wasAwardedGoods);
        }
    }

    public IEnumerator PlayEndAnimationRoutine() => anim.PlaySingleState("victoryDance");

    public void PlayTilePassedSound() => services.PlaySound(SnLLounge.SOUND_TILE_SKIP);

    public void PlayMovementSound(string movementType, int index = 0, bool isLooping = false) =>
        services.PlaySound(GetClipName(movementType), isLooping);

    public void StopSound(string movementType, int index = 0) => services.StopSound(GetClipName(movementType));

    protected override void OnModel()
    {
        controller.GetUserImage(picture =>
        {
            if (picture != null)
                _userImage.Sprite = picture;
        });
    }

    private MovementHandlerBase GetMovementHandler(ICharacterBoardGameBoardView board, int next) =>
        board.TryGetTile(_lastTileIndex, out var tile)
        && Array.Find(_movementHandlers, handler => handler.movementType == tile.movementType) is { } found
        && found.ValidateMovementType(_lastTileIndex, next, board)
            ? found
            : _defaultMovementHandler;

    private static string GetClipName(string movementType)
    {
        switch (movementType)
        {
            case TileTypes.LADDER:
                return SnLLounge.SOUND_LADDER;
            case TileTypes.SNAKE:
                return SnLLounge.SOUND_SNAKE;
            case TileTypes.JUMPER:
                return SnLLounge.SOUND_BOOSTER;
            case TileTypes.BANANA:
                return SnLLounge.SOUND_BANANA;
            default:
                QuillmarLogger.Error($"GetClipName has no handling for sound of movement type {movementType}");
                return "";
        }
    }
}
