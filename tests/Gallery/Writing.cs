using System.Globalization;

namespace Kestrune.Gallery;

/// <summary>Goes through exhibits without a window, several at a time.</summary>
internal static class Writing
{
    private const string Rich = "rich";

    /// <summary>Writes their pictures into a folder, which is made when there is none.</summary>
    public static int Run(string folder, string[] words) =>
        Each(
            Exhibit.WithPlainViews,
            words,
            (exhibit, hanging) =>
            {
                var file = Path.Combine(folder, exhibit.Name + ".png");
                if (hanging.Moments.Length == 0)
                    return (
                        file,
                        exhibit.Write(file, hanging.Size, hanging.Lang, hanging.IsRich).Select(p => p.ToString())
                    );
                var problems = hanging.Moments.SelectMany(moment =>
                    (exhibit with { After = moment }).Write(
                        Path.Combine(folder, FormattableString.Invariant($"{exhibit.Name}-{moment:0.00}s.png")),
                        hanging.Size,
                        hanging.Lang,
                        hanging.IsRich
                    )
                );
                return (file, problems.Select(p => p.ToString()).Distinct());
            }
        );

    /// <summary>Lists what can't be read in them.</summary>
    public static int Check(string[] words) =>
        Each(
            [.. Exhibit.All.Where(e => !e.IsMoving)],
            words,
            (exhibit, hanging) =>
            {
                IReadOnlyList<string> faults = [];
                var problems = exhibit.Look(
                    stage => faults = Faults.In(stage.Scene),
                    hanging.Size,
                    hanging.Lang,
                    hanging.IsRich
                );
                return (exhibit.Name, problems.Select(p => p.ToString()).Concat(faults.Distinct()));
            }
        );

    /// <param name="all">Those to choose from.</param>
    /// <param name="words">
    /// Parts of names, in any case; none means all. A language's code and a size such as 960x540 say how they are hung, and 0.2s when
    /// they are looked at.
    /// </param>
    /// <param name="look">Gives a title and what is wrong.</param>
    private static int Each(
        IReadOnlyList<Exhibit> all,
        string[] words,
        Func<Exhibit, Hanging, (string Title, IEnumerable<string> Faults)> look
    )
    {
        var hanging = new Hanging(
            words.Select(SizeOf).FirstOrDefault(s => s != null),
            words.Select(TextModel.languages.GetValueOrDefault).FirstOrDefault(l => l != null),
            [.. words.Select(MomentOf).OfType<double>()],
            words.Contains(Rich)
        );
        var names = words
            .Where(w => w != Rich && SizeOf(w) == null && MomentOf(w) == null && !TextModel.languages.ContainsKey(w))
            .ToArray();
        var chosen = all.Where(e =>
                names.Length == 0 || names.Any(n => e.Name.Contains(n, StringComparison.OrdinalIgnoreCase))
            )
            .ToList();
        if (chosen.Count == 0)
        {
            Console.Error.WriteLine($"There is no exhibit named {string.Join(" or ", names)}.");
            return 1;
        }
        var count = 0;
        foreach (var (title, faults) in chosen.AsParallel().AsOrdered().Select(e => look(e, hanging)))
        {
            Console.WriteLine(title);
            foreach (var fault in faults)
            {
                Console.WriteLine($"  {fault.ReplaceLineEndings(" ")}");
                count++;
            }
        }
        return count == 0 ? 0 : 1;
    }

    private static SKSizeI? SizeOf(string word) =>
        word.Split('x') is [var width, var height] && int.TryParse(width, out var w) && int.TryParse(height, out var h)
            ? new SKSizeI(w, h)
            : null;

    private static double? MomentOf(string word) =>
        word.EndsWith('s') && double.TryParse(word[..^1], CultureInfo.InvariantCulture, out var seconds)
            ? seconds
            : null;

    private sealed record Hanging(SKSizeI? Size, BgLang? Lang, double[] Moments, bool IsRich);
}
