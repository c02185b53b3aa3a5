/*
 * Parses the short condition texts of a view into a parameter, a comparison sign and a number, and
 * tests a parameter's current value against them.
 */
using System.Globalization;

namespace Kestrune.Stage;

/// <summary>A condition on a parameter of an animator: <c>open</c>, <c>!open</c>, <c>tier=3</c>, <c>fill&gt;0.5</c>.</summary>
internal sealed record Condition(string Parameter, char Comparison, double Value)
{
    public static Condition Parse(string text)
    {
        var at = text.IndexOfAny(['=', '<', '>']);
        if (at > 0)
            return new Condition(
                text[..at].Trim(),
                text[at],
                double.Parse(text[(at + 1)..], CultureInfo.InvariantCulture)
            );
        // A bare name is stored with the sign '!', which Holds treats as "not equal", so "open"
        // means open != 0 and "!open" means open = 0.
        return text.StartsWith('!') ? new Condition(text[1..], '=', 0) : new Condition(text, '!', 0);
    }

    public bool Holds(double value) =>
        Comparison switch
        {
            '=' => value == Value,
            '<' => value < Value,
            '>' => value > Value,
            _ => value != Value,
        };
}
