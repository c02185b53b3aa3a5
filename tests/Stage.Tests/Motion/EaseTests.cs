/*
 * Checks eases from two sides: reflection over the public static fields of Ease tests the named
 * ones at both ends, and Ease.Parse followed by At tests single moments against numbers worked out
 * beforehand.
 */
using System.Reflection;

namespace Kestrune.Stage.Tests;

/// <summary>Tests the curves by which movements speed up and slow down.</summary>
public sealed class EaseTests
{
    [Fact]
    public void Every_named_ease_leads_from_start_to_end_and_can_be_written()
    {
        var fields = typeof(Ease).GetFields(BindingFlags.Public | BindingFlags.Static);
        // The count takes in public static fields of any type, so a new ease needs a new number
        // here, and a field that is no Ease fails at the cast below.
        Assert.Equal(35, fields.Length);
        foreach (var field in fields)
        {
            var ease = (Ease)field.GetValue(null)!;
            Assert.Same(ease, Ease.Parse(field.Name));
            Assert.Equal(0, ease.At(0));
            Assert.Equal(1, ease.At(1));
            // An ease must not leap in the first or last frame.
            Assert.InRange(ease.At(0.001f), -0.05f, 0.05f);
            Assert.InRange(ease.At(0.999f), 0.95f, 1.05f);
        }
    }

    /// <summary>
    /// In-out-cubic at 0.25 gives 4 × 0.25³ = 0.0625. The third number of a curve's point acts as
    /// its slope: with slopes of 0 at both ends, 3t² − 2t³ at 0.25 gives 0.15625.
    /// </summary>
    [Theory]
    [InlineData("linear", 0.25f, 0.25f)]
    [InlineData("in-quad", 0.5f, 0.25f)]
    [InlineData("out-quad", 0.5f, 0.75f)]
    [InlineData("in-out-cubic", 0.25f, 0.0625f)]
    [InlineData("out-back", 0.5f, 1.0877f)]
    [InlineData("out-bounce", 0.5f, 0.7656f)]
    [InlineData("flash", 0.5f, 0.5f)]
    [InlineData("bezier(0.25, 0.1, 0.25, 1)", 0.5f, 0.8024f)]
    [InlineData("bezier(.2,1.25,.35,1)", 0.5f, 1.0188f)]
    [InlineData("curve(0 0, 1 1)", 0.3f, 0.3f)]
    [InlineData("curve(0 0, .5 2, 1 1)", 0.5f, 2)]
    [InlineData("curve(0 0 0, 1 1 0)", 0.25f, 0.15625f)]
    public void An_ease_is_read_from_its_text(string text, float time, float expected) =>
        Assert.Equal(expected, Ease.Parse(text).At(time), 0.001f);

    [Theory]
    [InlineData("out-of-this-world")]
    [InlineData("bezier(1,2)")]
    [InlineData("bezier(a,b,c,d)")]
    [InlineData("curve()")]
    [InlineData("curve(1)")]
    public void What_is_no_ease_is_refused(string text) => Assert.Throws<FormatException>(() => Ease.Parse(text));
}
