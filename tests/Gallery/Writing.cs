using Kestrune.Client.Core;
using SkiaSharp;

namespace Kestrune.Gallery;

/// <summary>Writes the pictures of exhibits into a folder.</summary>
internal static class Writing
{
    /// <param name="folder">Is made when there is none.</param>
    /// <param name="words">
    /// Parts of names, in any case; none means all. A language's code and a size such as 960x540 say how they are hung.
    /// </param>
    public static int Run(string folder, string[] words)
    {
        var size = words.Select(SizeOf).FirstOrDefault(s => s != null);
        var lang = words.Select(TextModel.languages.GetValueOrDefault).FirstOrDefault(l => l != null);
        var names = words.Where(w => SizeOf(w) == null && !TextModel.languages.ContainsKey(w)).ToArray();
        var chosen = Exhibit
            .WithPlainViews.Where(e =>
                names.Length == 0 || names.Any(n => e.Name.Contains(n, StringComparison.OrdinalIgnoreCase))
            )
            .ToList();
        if (chosen.Count == 0)
        {
            Console.Error.WriteLine($"There is no exhibit named {string.Join(" or ", names)}.");
            return 1;
        }
        var faults = 0;
        foreach (var exhibit in chosen)
        {
            var file = Path.Combine(folder, exhibit.Name + ".png");
            var problems = exhibit.Write(file, size, lang);
            Console.WriteLine(file);
            foreach (var problem in problems)
                Console.Error.WriteLine($"  {problem}");
            faults += problems.Count;
        }
        return faults == 0 ? 0 : 1;
    }

    private static SKSizeI? SizeOf(string word) =>
        word.Split('x') is [var width, var height] && int.TryParse(width, out var w) && int.TryParse(height, out var h)
            ? new SKSizeI(w, h)
            : null;
}
