using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>Calculates random points around a centre, for bursts of coins and the like.</summary>
public static class MathTools
{
    /// <summary>Random numbers of a normal distribution.</summary>
    public static List<float> GetNormalRandoms(float mean, float stdDev, int count)
    {
        var random = new Random();
        var numbers = new List<float>();
        for (var i = 0; i < count; i++)
        {
            var (u1, u2) = (1 - random.NextDouble(), 1 - random.NextDouble());
            numbers.Add((float)(mean + stdDev * Math.Sqrt(-2 * Math.Log(u1)) * Math.Sin(2 * Math.PI * u2)));
        }
        return numbers;
    }

    /// <param name="angle">The angle in degrees.</param>
    /// <param name="origin">The centre, in multiples of the magnitude.</param>
    /// <param name="magnitude">The distance of the point from the centre.</param>
    public static SKPoint GetPointFromCircle(float angle, SKPoint origin, float magnitude)
    {
        var radians = angle * 0.017453292f;
        return new SKPoint((origin.X + MathF.Cos(radians)) * magnitude, (origin.Y + MathF.Sin(radians)) * magnitude);
    }

    public static List<SKPoint> GetRandomPointsOnCircle(
        int amount,
        float mean,
        float stdDev,
        bool randomizeAngles,
        float addedAngle
    )
    {
        var radii = GetNormalRandoms(mean, stdDev, amount);
        return
        [
            .. radii.Select(
                (radius, i) =>
                {
                    var angle = randomizeAngles ? Random.Shared.NextSingle() * 360 : 360f / radii.Count * i;
                    return GetPointFromCircle(Turn(angle, addedAngle), SKPoint.Empty, radius);
                }
            ),
        ];
    }

    private static float Turn(float angle, float by)
    {
        angle += by;
        if (by != 0 && angle > 360)
            angle -= 360;
        return by != 0 && angle < 0 ? angle + 360 : angle;
    }
}
