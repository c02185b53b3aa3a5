using System.Numerics;

namespace Kestrune.Client.Game;

/// <summary>
/// The flight of a thrown die: it bounces, tumbles over its edges and comes to rest on a face. All places are relative to the one
/// where it comes to rest, in units of the board; z is the height above the board.
/// </summary>
public sealed class DieThrow
{
    /// <summary>Where a die is, and how it is turned.</summary>
    public readonly record struct Pose(Vector3 Place, Matrix4x4 Turn);

    private readonly float _half;
    private readonly Vector2 _way;
    private readonly Vector3 _axis;
    private readonly float _rolled;
    private readonly Matrix4x4 _end;

    /// <param name="side">The length of the die's edges.</param>
    /// <param name="way">The way from the place where the die is thrown to the one where it comes to rest.</param>
    /// <param name="endTurn">The degrees by which the die lies askew at the end.</param>
    public DieThrow(float side, Vector2 way, float endTurn)
    {
        _half = side / 2;
        _way = way;
        // The die rolls about the line across its way, a quarter turn for each edge length.
        _axis = Vector3.Normalize(new Vector3(-way.Y, way.X, 0));
        _rolled = MathF.Round(way.Length() / side) * MathF.PI / 2;
        _end = Matrix4x4.CreateRotationZ(endTurn * MathF.PI / 180);
    }

    /// <summary>The place and turn of the die after a share of the flight's time, from 0 to 1.</summary>
    public Pose At(float time)
    {
        var left = MathF.Pow(1 - Math.Clamp(time, 0, 1), 1.65f);
        var angle = -_rolled * left;
        // A slow die rests on its faces and falls quickly over its edges.
        angle -= MathF.Sin(4 * angle) / 4 * 0.9f * time;
        var turn = _end * Matrix4x4.CreateFromAxisAngle(_axis, angle);
        var place = new Vector3(-_way.X * left, -_way.Y * left, Reach(turn) + Bounce(time));
        return new Pose(place, turn);
    }

    /// <summary>How far the die's lowest corner lies below its middle.</summary>
    private float Reach(Matrix4x4 turn) => _half * (MathF.Abs(turn.M13) + MathF.Abs(turn.M23) + MathF.Abs(turn.M33));

    private static float Bounce(float time) =>
        time < 0.2f ? 62 * (1 - time * time / 0.04f)
        : time < 0.42f ? Hop(time, 0.2f, 0.42f, 24)
        : time < 0.58f ? Hop(time, 0.42f, 0.58f, 8)
        : time < 0.68f ? Hop(time, 0.58f, 0.68f, 2.5f)
        : 0;

    private static float Hop(float time, float from, float to, float height)
    {
        var share = (time - from) / (to - from);
        return height * 4 * share * (1 - share);
    }
}
