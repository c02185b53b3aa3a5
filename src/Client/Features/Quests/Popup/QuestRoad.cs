using SkiaSharp;

namespace Kestrune.Client.Features.Quests;

/// <summary>Places the stages of a quest on its road, and the steps between them.</summary>
internal sealed class QuestRoad
{
    /// <summary>The distance from the middle of a stage to its edge.</summary>
    private const float Edge = 26;

    /// <summary>The approximate distance between steps when the number of wins isn't known.</summary>
    private const float Step = 40.7f;
    private const float ShortestStep = 22;

    private readonly MotionPath _way;

    /// <summary>The distance of each stage from the beginning of the road.</summary>
    private readonly float[] _stops;

    public QuestRoad(IReadOnlyList<SKPoint> way, IEnumerable<SKPoint> stops)
    {
        _way = MotionPath.Lines(way);
        _stops = [.. stops.Select(Find)];
    }

    /// <summary>Finds a point on the way to a stage.</summary>
    /// <param name="stop">The index of the stage.</param>
    /// <param name="part">0 for the stage before, or the beginning of the road, and 1 for the stage itself.</param>
    public SKPoint At(int stop, float part) => Place(Before(stop) + (_stops[stop] - Before(stop)) * part);

    /// <summary>The places of the steps between a stage and the one before.</summary>
    /// <param name="wins">
    /// How many wins lead to the stage; null when that isn't known. There is one step less than wins, or fewer on a short way.
    /// </param>
    public SKPoint[] StepsTo(int stop, int? wins)
    {
        var from = Before(stop) + (stop == 0 ? 0 : Edge);
        var length = _stops[stop] - Edge - from;
        var count = (int)Math.Clamp(wins ?? MathF.Round(length / Step), 1, length / ShortestStep);
        return [.. Enumerable.Range(1, count - 1).Select(step => Place(from + length * step / count))];
    }

    private float Before(int stop) => stop == 0 ? 0 : _stops[stop - 1];

    private SKPoint Place(float along) => _way.At(Math.Clamp(along / _way.Length, 0, 1));

    private float Find(SKPoint stop) =>
        Enumerable.Range(0, (int)_way.Length + 1).MinBy(along => SKPoint.DistanceSquared(Place(along), stop));
}
