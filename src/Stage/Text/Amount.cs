using System.Text.RegularExpressions;

namespace Kestrune.Stage;

/// <summary>Numbers with pictures and no word, as what something costs: "[coin] 12K".</summary>
internal static partial class Amount
{
    public static bool IsOne(List<TextSpan> spans) =>
        spans.Exists(s => s.IsPicture) && !spans.Exists(s => Word().IsMatch(s.Text));

    /// <summary>Marks that can't be seen hold each sign on its side of the number.</summary>
    public static List<TextSpan> KeepSigns(List<TextSpan> spans) =>
        spans.ConvertAll(s => s.IsPicture ? s : s with { Text = Signed().Replace(s.Text, "\u200e$0\u200e") });

    /// <summary>A letter alone belongs to a number: "x3", "12K".</summary>
    [GeneratedRegex(@"\p{L}{2}")]
    private static partial Regex Word();

    [GeneratedRegex(@"[+\-−]\S+|\S+\+")]
    private static partial Regex Signed();
}
