/*
 * Provides the named eases, style-sheet curves and key curves, and reads them from text. Each
 * basic shape is a private function that describes a slow start; In, Out and InOut turn it into a
 * Formula, which fixes the ends at 0 and 1. Parse looks up plain names in a table built from the
 * public fields, and builds a CubicBezier or a Curve when the text has a bracket. Results between
 * the ends may lie outside 0 to 1.
 */
using System.Globalization;
using System.Reflection;

namespace Kestrune.Stage;

/// <summary>
/// The pace of a motion: converts the elapsed share of the time to the covered share of the distance. Views write it as
/// <c>out-back</c>, <c>bezier(.2,1.25,.35,1)</c> or <c>curve(0 0, .6 1.1, 1 1)</c>.
/// </summary>
public abstract class Ease
{
    public static readonly Ease Linear = new Formula(t => t);
    public static readonly Ease InSine = In(Sine);
    public static readonly Ease OutSine = Out(Sine);
    public static readonly Ease InOutSine = InOut(Sine);
    public static readonly Ease InQuad = In(Quad);
    public static readonly Ease OutQuad = Out(Quad);
    public static readonly Ease InOutQuad = InOut(Quad);
    public static readonly Ease InCubic = In(Cubic);
    public static readonly Ease OutCubic = Out(Cubic);
    public static readonly Ease InOutCubic = InOut(Cubic);
    public static readonly Ease InQuart = In(Quart);
    public static readonly Ease OutQuart = Out(Quart);
    public static readonly Ease InOutQuart = InOut(Quart);
    public static readonly Ease InQuint = In(Quint);
    public static readonly Ease OutQuint = Out(Quint);
    public static readonly Ease InOutQuint = InOut(Quint);
    public static readonly Ease InExpo = In(Expo);
    public static readonly Ease OutExpo = Out(Expo);
    public static readonly Ease InOutExpo = InOut(Expo);
    public static readonly Ease InCirc = In(Circ);
    public static readonly Ease OutCirc = Out(Circ);
    public static readonly Ease InOutCirc = InOut(Circ);
    public static readonly Ease InBack = In(Back);
    public static readonly Ease OutBack = Out(Back);
    public static readonly Ease InOutBack = InOut(Back);
    public static readonly Ease InElastic = In(Elastic);
    public static readonly Ease OutElastic = Out(Elastic);
    public static readonly Ease InOutElastic = InOut(Elastic);
    public static readonly Ease InBounce = In(Bounce);
    public static readonly Ease OutBounce = Out(Bounce);
    public static readonly Ease InOutBounce = InOut(Bounce);

    /// <summary>Moves to the end, back to the start, and to the end again.</summary>
    public static readonly Ease Flash = new Formula(Swing);
    public static readonly Ease InFlash = In(GrowingSwing);
    public static readonly Ease OutFlash = Out(GrowingSwing);
    public static readonly Ease InOutFlash = InOut(GrowingSwing);

    /// <summary>
    /// Static fields are initialized in the order of the text, so this table has to stay below the
    /// eases: one declared further down would still be null here. Every public static field becomes
    /// a name, and must therefore be an Ease whose name differs from the others by more than case.
    /// </summary>
    private static readonly Dictionary<string, Ease> Named = typeof(Ease)
        .GetFields(BindingFlags.Public | BindingFlags.Static)
        .ToDictionary(f => f.Name, f => (Ease)f.GetValue(null)!, StringComparer.OrdinalIgnoreCase);

    /// <summary>The covered share of the distance after a share of the time from 0 to 1.</summary>
    public abstract float At(float time);

    /// <summary>A curve from (0, 0) to (1, 1) with two control points, as in style sheets.</summary>
    public static Ease Bezier(float x1, float y1, float x2, float y2) => new CubicBezier(x1, y1, x2, y2);

    /// <summary>
    /// The same pace in steps of equal size. A slow motion then needs no new picture in each frame, and looks the same if no step
    /// is longer than a quarter of a pixel.
    /// </summary>
    public Ease InSteps(float count)
    {
        // At least one step avoids a division by zero. With a count of 2.3 there are 3 steps, and
        // a covered share of 0.4 becomes Round(1.2) / 3, a third.
        var steps = MathF.Max(1, MathF.Ceiling(count));
        return new Formula(t => MathF.Round(At(t) * steps) / steps);
    }

    /// <exception cref="FormatException">The text doesn't describe an ease.</exception>
    public static Ease Parse(string text)
    {
        var open = text.IndexOf('(');
        // Without a bracket, hyphens are dropped and case is ignored, so "out-back" finds OutBack.
        if (open < 0)
            return Named.TryGetValue(text.Replace("-", ""), out var ease)
                ? ease
                : throw new FormatException($"'{text}' is no ease");
        var kind = text[..open].Trim();
        var inside = text[(open + 1)..].TrimEnd(' ', ')');
        // A bezier without exactly four numbers falls through to the error at the end.
        if (kind == "bezier" && Numbers(inside) is [var x1, var y1, var x2, var y2])
            return Bezier(x1, y1, x2, y2);
        // Commas separate the keys here, and spaces the numbers within a key.
        if (kind == "curve")
            return new Curve(inside.Split(',').Select(Key));
        throw new FormatException($"'{text}' is no ease");
    }

    private static CurveKey Key(string text) =>
        Numbers(text) switch
        {
            [var time, var value] => new CurveKey(time, value),
            [var time, var value, var slope] => new CurveKey(time, value, slope),
            _ => throw new FormatException(
                $"'{text}' is no key of a curve: it needs a time, a value and perhaps a slope"
            ),
        };

    private static float[] Numbers(string text) =>
        [
            .. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries)
                .Select(n => float.Parse(n, CultureInfo.InvariantCulture)),
        ];

    private static Formula In(Func<float, float> shape) => new(shape);

    /// <summary>
    /// Runs the shape backwards from the end: OutQuad at 0.25 gives 1 - 0.75², which is 0.4375.
    /// </summary>
    private static Formula Out(Func<float, float> shape) => new(t => 1 - shape(1 - t));

    /// <summary>
    /// Squeezes the shape into the first half and its mirror image into the second: InOutQuad gives
    /// 0.125 at 0.25 and 0.875 at 0.75.
    /// </summary>
    private static Formula InOut(Func<float, float> shape) =>
        new(t => t < 0.5f ? shape(2 * t) / 2 : 1 - shape(2 - 2 * t) / 2);

    private static float Sine(float t) => 1 - MathF.Cos(t * MathF.PI / 2);

    private static float Quad(float t) => t * t;

    private static float Cubic(float t) => t * t * t;

    private static float Quart(float t) => t * t * t * t;

    private static float Quint(float t) => t * t * t * t * t;

    /// <summary>
    /// Subtracting 1 and dividing by 1023, which is 2^10 - 1, makes the shape run from exactly 0 to
    /// 1.
    /// </summary>
    private static float Expo(float t) => (MathF.Pow(2, 10 * t) - 1) / 1023;

    private static float Circ(float t) => 1 - MathF.Sqrt(1 - t * t);

    /// <summary>
    /// Negative until t is about 0.63, which pulls the motion back before it sets off; at 0.5 it is
    /// about -0.088.
    /// </summary>
    private static float Back(float t) => t * t * (2.70158f * t - 1.70158f);

    private static float Elastic(float t) =>
        -MathF.Pow(2, 10 * t - 10) * MathF.Sin((10 * t - 10.75f) * 2 * MathF.PI / 3);

    /// <summary>Rises from 0 to 1 in four bounces, each of them higher than the one before.</summary>
    private static float Bounce(float t)
    {
        // Works from the end of the motion, where each range of the remaining time has its own
        // parabola around middle. At t = 0.5, middle is 6/11 and floor 0.75, which gives about
        // 0.234. Neighbouring parabolas meet where the result is 0, so changing one number breaks
        // the joins.
        var left = 1 - t;
        var (middle, floor) = left switch
        {
            < 4 / 11f => (0f, 0f),
            < 8 / 11f => (6 / 11f, 0.75f),
            < 10 / 11f => (9 / 11f, 0.9375f),
            _ => (10.5f / 11f, 0.984375f),
        };
        return 1 - (7.5625f * (left - middle) * (left - middle) + floor);
    }

    private static float Swing(float t)
    {
        // The leg is the third of the time that t is in; the middle one runs backwards, so 0.5
        // gives 2 - 1.5 = 0.5.
        var leg = (int)(3 * t);
        return leg == 1 ? 2 - 3 * t : 3 * t - leg;
    }

    private static float GrowingSwing(float t) => t * Swing(t);

    private sealed class Formula(Func<float, float> shape) : Ease
    {
        /// <summary>
        /// The ends don't depend on the shape: Elastic, for example, isn't quite 0 at 0.
        /// </summary>
        public override float At(float time) =>
            time <= 0 ? 0
            : time >= 1 ? 1
            : shape(time);
    }

    private sealed class CubicBezier(float x1, float y1, float x2, float y2) : Ease
    {
        public override float At(float time)
        {
            if (time is <= 0 or >= 1)
                return Math.Clamp(time, 0, 1);
            float low = 0,
                high = 1,
                at = time;
            // Halves the range to find the curve parameter whose x equals the time, starting with
            // the time itself as a guess. This relies on x rising along the curve, as it does when
            // x1 and x2 lie within 0 to 1. For bezier(.2,1.25,.35,1), time 0.33125 leads to
            // parameter 0.5 and a result of about 0.969.
            for (var i = 0; i < 20; i++)
            {
                var miss = Along(x1, x2, at) - time;
                if (MathF.Abs(miss) < 1e-5f)
                    break;
                if (miss > 0)
                    high = at;
                else
                    low = at;
                at = (low + high) / 2;
            }
            return Along(y1, y2, at);
        }

        /// <summary>
        /// One coordinate of a cubic whose end points are fixed at 0 and 1, so just the two control
        /// values are passed.
        /// </summary>
        private static float Along(float a, float b, float t) =>
            3 * a * t * (1 - t) * (1 - t) + 3 * b * t * t * (1 - t) + t * t * t;
    }
}
