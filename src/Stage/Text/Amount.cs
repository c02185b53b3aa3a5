using System.Text.RegularExpressions;

namespace Kestrune.Stage;

/// <summary>Recognises amounts, which are numbers with pictures but without words, such as the price "[coin] 12K".</summary>
internal static partial class Amount
{
    public static bool IsOne(List<TextSpan> spans) =>
        spans.Exists(s => s.IsPicture) && !spans.Exists(s => Word().IsMatch(s.Text));

    /// <summary>
    /// Keeps a plus or minus on its side of the number in a line from right to left, by adding invisible direction marks.
    /// </summary>
    public static List<TextSpan> KeepSigns(List<TextSpan> spans) =>
        spans.ConvertAll(s => s.IsPicture ? s : s with { Text = Signed().Replace(s.Text, "\u200e$0\u200e") });

    /// <summary>Matches two letters in a row: a single one belongs to a number, as in "x3" or "12K".</summary>
    [GeneratedRegex(@"\p{L}{2}")]
    private static partial Regex Word();

    [GeneratedRegex(@"[+\-−]\S+|\S+\+")]
    private static partial Regex Signed();
}
