using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>
/// The base of handlers that move the token in one way, such as walking or climbing. They have no state, so all boards share
/// them.
/// </summary>
public abstract class MovementHandlerBase
{
    /// <summary>
    /// The <see cref="ICharacterBoardGameTileView.movementType"/> of the tiles from which the token moves in this way.
    /// </summary>
    public abstract string movementType { get; }

    /// <summary>Whether the token can move between the two tiles in this way; otherwise it walks.</summary>
    public virtual bool ValidateMovementType(
        int lastTileIndex,
        int nextTileIndex,
        ICharacterBoardGameBoardView board
    ) => true;

    /// <summary>
    /// Moves the token, and ends when it has arrived. The token stays where it is if the next tile doesn't exist.
    /// </summary>
    public abstract IEnumerator HandleMovement(
        int lastTileIndex,
        int nextTileIndex,
        ICharacterBoardGameBoardView board,
        ICharacterBoardGameCharacterView character
    );

    protected static SKPoint StandPosition(
        ICharacterBoardGameTileView tile,
        ICharacterBoardGameCharacterView character
    ) => PlaceOf(tile.characterPositionTransform, character) + character.offsetFromTilePosition;

    /// <summary>
    /// The middle of a node, in the coordinates of the token's parent, which stay right while the camera moves.
    /// </summary>
    protected static SKPoint PlaceOf(Node point, ICharacterBoardGameCharacterView character) =>
        character.characterTransform.Parent!.FromWorld(point.WorldCenter);

    protected static Tween Move(
        ICharacterBoardGameCharacterView character,
        SKPoint position,
        double seconds,
        Ease ease
    ) => character.characterTransform.Tween().MoveLocal(position, seconds, ease);
}

/// <summary>Lets the token walk from tile to tile. The last tile is followed by the first.</summary>
public sealed class MovementHandlerRegular : MovementHandlerBase
{
    private const string ANIMATION_NAME_CHARACTER_WALK = "walk";

    public double regularSingleTileWalkDuration { get; init; } = 0.2;

    public Ease walkEase { get; init; } = Ease.Bezier(0.45f, 0, 0.2f, 1);

    public override string movementType => TileTypes.REGULAR_MOVEMENT;

    public override IEnumerator HandleMovement(
        int lastTileIndex,
        int nextTileIndex,
        ICharacterBoardGameBoardView board,
        ICharacterBoardGameCharacterView character
    )
    {
        // The token would walk on for ever to a tile that doesn't exist.
        if (!board.TryGetTile(nextTileIndex, out _))
            yield break;
        for (var index = lastTileIndex; index != nextTileIndex; )
        {
            index = index + 1 < board.tilesAmount ? index + 1 : 0;
            if (!board.TryGetTile(index, out var tile))
                yield break;
            character.anim.Play(ANIMATION_NAME_CHARACTER_WALK, 0);
            yield return Move(character, StandPosition(tile, character), regularSingleTileWalkDuration, walkEase);
            if (index == nextTileIndex)
                yield break;
            character.PlayTilePassedSound();
            board.OnTilePassed(index);
        }
    }
}

/// <summary>Lets the token slip on a banana.</summary>
public sealed class MovementHandlerBanana : MovementHandlerBase
{
    private const string ANIMATION_NAME_CHARACTER_BANANA = "banana";

    public double waitBeforeBanana { get; init; } = 0.13;

    public double bananaWalkDuration { get; init; } = 0.2;

    public Ease bananaEase { get; init; } = Ease.Linear;

    public override string movementType => TileTypes.BANANA;

    public override IEnumerator HandleMovement(
        int lastTileIndex,
        int nextTileIndex,
        ICharacterBoardGameBoardView board,
        ICharacterBoardGameCharacterView character
    )
    {
        if (!board.TryGetTile(nextTileIndex, out var next))
            yield break;
        yield return Wait.Seconds(waitBeforeBanana);
        character.anim.Play(ANIMATION_NAME_CHARACTER_BANANA, 0);
        character.PlayMovementSound(movementType);
        yield return Move(character, StandPosition(next, character), bananaWalkDuration, bananaEase);
    }
}

/// <summary>Lets a spring throw the token.</summary>
public sealed class MovementHandlerBooster : MovementHandlerBase
{
    private const string ANIMATION_BOOL_NAME_CHARACTER_BOOSTER = "booster";

    public double delayBeforeActivatingJumpAfterTileAnimationStarted { get; init; }

    /// <summary>The token's speed in units a second.</summary>
    public double speed { get; init; } = 600;

    public Ease climbEase { get; init; } = Ease.Linear;

    public override string movementType => TileTypes.JUMPER;

    public override IEnumerator HandleMovement(
        int lastTileIndex,
        int nextTileIndex,
        ICharacterBoardGameBoardView board,
        ICharacterBoardGameCharacterView character
    )
    {
        if (!board.TryGetTile(nextTileIndex, out var next) || !board.TryGetTile(lastTileIndex, out var last))
            yield break;
        last.PlayTileGoodsAnimation(true);
        yield return Wait.Seconds(delayBeforeActivatingJumpAfterTileAnimationStarted);
        character.anim.Set(ANIMATION_BOOL_NAME_CHARACTER_BOOSTER, true);
        character.PlayMovementSound(movementType);
        var target = StandPosition(next, character);
        var way = SKPoint.Distance(character.characterTransform.LocalPosition, target);
        yield return Move(character, target, way / speed, climbEase);
        character.anim.Set(ANIMATION_BOOL_NAME_CHARACTER_BOOSTER, false);
    }
}
