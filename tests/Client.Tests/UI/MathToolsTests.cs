/*
 * Checks the points on a circle exactly, with randomness switched off, and the random numbers by
 * wide statistical bounds.
 */
namespace Kestrune.Client.Tests.UI;

/// <summary>Points on a circle, and random numbers around a mean.</summary>
public sealed class MathToolsTests
{
    /// <summary>
    /// A turn of -400 degrees equals -40, so the first point is 100 * (cos, sin) = 77, -64.
    /// </summary>
    [Theory]
    [InlineData(0, "100,0 0,100 -100,0 0,-100")]
    [InlineData(45, "71,71 -71,71 -71,-71 71,-71")]
    [InlineData(-400, "77,-64 64,77 -77,64 -64,-77")]
    public void Points_lie_evenly_on_a_circle(float turn, string points)
    {
        var found = MathTools.GetRandomPointsOnCircle(4, 100, 0, false, turn);
        // Adding 0 turns a negative zero into a plain one, which would otherwise print as "-0".
        Assert.Equal(points, string.Join(' ', found.Select(p => $"{MathF.Round(p.X) + 0},{MathF.Round(p.Y) + 0}")));
    }

    [Fact]
    public void Random_numbers_gather_around_their_mean()
    {
        var numbers = MathTools.GetNormalRandoms(50, 10, 4000);
        Assert.InRange(numbers.Average(), 48.5, 51.5);
        // About 68 % of normally distributed numbers lie within one standard deviation.
        Assert.InRange(numbers.Count(n => Math.Abs(n - 50) < 10) / 4000.0, 0.64, 0.73);
        Assert.Empty(MathTools.GetNormalRandoms(50, 10, -1));
    }
}
