using System.Globalization;

namespace Kestrune.Gallery;

/// <summary>Goes through exhibits without a window, several at a time.</summary>
internal static class Writing
{
    private const string Rich = "rich";

    /// <summary>Writes the pictures of exhibits into a folder, which is created when it is missing.</summary>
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

    /// <summary>Prints the faults that <see cref="Faults"/> finds in exhibits.</summary>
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

    /// <summary>Looks at the chosen exhibits and prints what is wrong. Returns the exit code: 0 if nothing is wrong, otherwise 1.</summary>
    /// <param name="all">The exhibits to choose from.</param>
    /// <param name="words">
    /// Parts of the exhibits' names, in any case; none means all. Among them may be the code of a language, a size such
    /// as 960x540, and times such as 0.2s at which pictures are written.
    /// </param>
    /// <param name="look">Looks at an exhibit, and returns its title and what is wrong with it.</param>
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
