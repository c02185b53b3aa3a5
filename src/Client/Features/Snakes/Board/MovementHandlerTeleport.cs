/*
 * Moves a token to another tile without crossing the board: a start animation, a sudden change of
 * position, then an end animation. HandleMovement runs these steps in turn, while the animator of
 * the tile being left plays its enter state before the jump and its exit state after it. The
 * one-way handler keeps that sequence, but uses other character animations and the tile's content
 * animator, and accepts any target.
 */
using System.Collections;

namespace Kestrune.Client.Features.Snakes;

/// <summary>Lets the token vanish on one teleport, and appear on another.</summary>
public class MovementHandlerTeleport : MovementHandlerBase
{
    private const string ANIMATION_NAME_TELEPORT_GOODS_ENTER = "enter";
    private const string ANIMATION_NAME_TELEPORT_GOODS_EXIT = "exit";

    public double waitBeforeCharacterStartTeleport { get; init; } = 0.5;

    public double waitBeforeCharacterEndTeleport { get; init; } = 0.5;

    public override string movementType => TileTypes.TELEPORT;

    protected virtual string ANIMATION_NAME_CHARACTER_TELEPORT_START => "teleportStart";

    protected virtual string ANIMATION_NAME_CHARACTER_TELEPORT_END => "teleportEnd";

    /// <summary>
    /// Looks at the target tile alone, and compares it with the virtual movementType, so a subclass
    /// that overrides the type is matched against its own.
    /// </summary>
    public override bool ValidateMovementType(
        int lastTileIndex,
        int nextTileIndex,
        ICharacterBoardGameBoardView board
    ) => board.TryGetTile(nextTileIndex, out var next, false) && next.movementType == movementType;

    public override IEnumerator HandleMovement(
        int lastTileIndex,
        int nextTileIndex,
        ICharacterBoardGameBoardView board,
        ICharacterBoardGameCharacterView character
    )
    {
        var animator = board.TryGetTile(lastTileIndex, out var last) ? AnimatorOf(last) : null;
        // Tests the tile and not the animator, so a tile without an animator still gets its wait.
        if (last != null)
        {
            animator?.Play(ANIMATION_NAME_TELEPORT_GOODS_ENTER, 0);
            yield return Wait.Seconds(waitBeforeCharacterStartTeleport);
        }
        yield return character.anim.PlaySingleState(ANIMATION_NAME_CHARACTER_TELEPORT_START);
        // The position changes only between the two character animations. If the target tile is
        // missing, the token stays where it is, and the end animation still plays, so the start
        // animation is always followed by its counterpart.
        if (board.TryGetTile(nextTileIndex, out var next))
        {
            character.characterTransform.LocalPosition = StandPosition(next, character);
            animator?.Play(ANIMATION_NAME_TELEPORT_GOODS_EXIT, 0);
            yield return Wait.Seconds(waitBeforeCharacterEndTeleport);
        }
        yield return character.anim.PlaySingleState(ANIMATION_NAME_CHARACTER_TELEPORT_END);
    }

    protected virtual Animator? AnimatorOf(ICharacterBoardGameTileView tile) => tile.tileAnimator;
}

/// <summary>Teleports the token to a tile that needn't be a teleport itself.</summary>
public sealed class MovementHandlerOneWayTeleport : MovementHandlerTeleport
{
    public override string movementType => TileTypes.ONE_WAY_TELEPORT;

    protected override string ANIMATION_NAME_CHARACTER_TELEPORT_START => "teleportOneWayStart";

    protected override string ANIMATION_NAME_CHARACTER_TELEPORT_END => "teleportOneWayEnd";

    public override bool ValidateMovementType(
        int lastTileIndex,
        int nextTileIndex,
        ICharacterBoardGameBoardView board
    ) => true;

    protected override Animator? AnimatorOf(ICharacterBoardGameTileView tile) => tile.contentAnimator;
}
