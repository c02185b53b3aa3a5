/*
 * Moves a board token along a ladder or a snake in three steps: onto the start of the route, along
 * it, and off to its standing place on the target tile. HandleMovement takes the route the board
 * has drawn, or else a straight line between two tile icons, and Way turns the distance travelled
 * into a point on it. The snake handler reuses this sequence, and changes the speed, the animation
 * flag, the movement type and the icons.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>Lets the token step onto a ladder, climb it, and step off.</summary>
public class MovementHandlerLadder : MovementHandlerBase
{
    private const string ANIMATION_BOOL_NAME_CHARACTER_LADDER = "ladder";

    public double moveToStartPositionDuration { get; init; } = 0.2;

    public double moveToEndPositionDuration { get; init; } = 0.2;

    /// <summary>The token's speed on the ladder or snake, in units a second.</summary>
    public double speed { get; init; } = 450;

    public Ease startEase { get; init; } = Ease.Linear;

    public Ease climbEase { get; init; } = Ease.Linear;

    public Ease endEase { get; init; } = Ease.Linear;

    public override string movementType => TileTypes.LADDER;

    protected virtual string ANIMATION_BOOL => ANIMATION_BOOL_NAME_CHARACTER_LADDER;

    public override IEnumerator HandleMovement(
        int lastTileIndex,
        int nextTileIndex,
        ICharacterBoardGameBoardView board,
        ICharacterBoardGameCharacterView character
    )
    {
        // Both tiles are looked up before the flag or the sound is touched, so a missing tile ends
        // the move with nothing to undo.
        if (!board.TryGetTile(nextTileIndex, out var next) || !board.TryGetTile(lastTileIndex, out var last))
            yield break;
        var token = character.characterTransform;
        // World points are converted to the coordinates of the token's parent, because the tween
        // writes LocalPosition. Either branch gives at least two points, so route[0] exists.
        var route = board.GetRoute(lastTileIndex, nextTileIndex) is { Count: > 1 } drawn
            ? drawn.Select(token.Parent!.FromWorld).ToArray()
            : [PlaceOf(GetStartMovementPosition(last), character), PlaceOf(GetEndMovementPosition(next), character)];
        character.anim.Set(ANIMATION_BOOL, true);
        character.PlayMovementSound(movementType);
        yield return Move(character, route[0], moveToStartPositionDuration, startEase);
        var way = new Way(route);
        // The tween counts distance, not points, so a longer route takes longer: 900 units at a
        // speed of 450 last 2 seconds.
        yield return token
            .Tween()
            .Number(
                0,
                way.Length,
                way.Length / speed,
                passed => token.LocalPosition = way.At((float)passed),
                climbEase
            );
        character.anim.Set(ANIMATION_BOOL, false);
        yield return Move(character, StandPosition(next, character), moveToEndPositionDuration, endEase);
    }

    /// <summary>
    /// Matters only when the board has no drawn route of at least two points.
    /// </summary>
    protected virtual Node GetStartMovementPosition(ICharacterBoardGameTileView currentTile) => currentTile.topIcon;

    protected virtual Node GetEndMovementPosition(ICharacterBoardGameTileView nextTile) => nextTile.bottomIcon;

    /// <summary>A line through several points, which finds the point at a distance from its start.</summary>
    private sealed class Way
    {
        private readonly SKPoint[] _points;
        /// <summary>
        /// The distance from the first point to each point along the line. The points (0,0), (3,4)
        /// and (3,10) give 0, 5 and 11.
        /// </summary>
        private readonly float[] _ends;

        public Way(SKPoint[] points)
        {
            _points = points;
            _ends = new float[points.Length];
            for (var index = 1; index < points.Length; index++)
                _ends[index] = _ends[index - 1] + SKPoint.Distance(points[index - 1], points[index]);
        }

        public float Length => _ends[^1];

        public SKPoint At(float passed)
        {
            // Index 0 means a distance of zero or less, and gives the first point. -1 means a
            // distance beyond the end, and gives the last.
            var next = Array.FindIndex(_ends, end => end >= passed);
            if (next < 1)
                return _points[next < 0 ? ^1 : 0];
            // With ends 0, 5 and 11, a distance of 8 gives (8 - 5) / (11 - 5) = 0.5. The divisor
            // is above zero, since the previous end lies below the distance and this one doesn't.
            var share = (passed - _ends[next - 1]) / (_ends[next] - _ends[next - 1]);
            var (from, to) = (_points[next - 1], _points[next]);
            return new(from.X + (to.X - from.X) * share, from.Y + (to.Y - from.Y) * share);
        }
    }
}

/// <summary>Lets the token slide down a snake, from its head to its tail.</summary>
public sealed class MovementHandlerSnake : MovementHandlerLadder
{
    private const string ANIMATION_BOOL_NAME_CHARACTER_SNAKE = "snake";

    /// <summary>
    /// Runs before an object initializer, so a speed given there still replaces 700.
    /// </summary>
    public MovementHandlerSnake() => speed = 700;

    public override string movementType => TileTypes.SNAKE;

    protected override string ANIMATION_BOOL => ANIMATION_BOOL_NAME_CHARACTER_SNAKE;

    protected override Node GetStartMovementPosition(ICharacterBoardGameTileView currentTile) => currentTile.bottomIcon;

    protected override Node GetEndMovementPosition(ICharacterBoardGameTileView nextTile) => nextTile.topIcon;
}
