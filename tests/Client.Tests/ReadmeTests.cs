/*
 * Cuts the xml and csharp blocks out of a README and looks for each in the source files, comparing
 * text only. Both sides go through Plain first, so indentation and line endings don't matter.
 */
using System.Text.RegularExpressions;

namespace Kestrune.Client.Tests;

/// <summary>Checks that the examples in the READMEs are parts of the code or of views.</summary>
public sealed partial class ReadmeTests
{
    /// <summary>
    /// The number is the fewest examples the README must have. Without it, a pattern that matches
    /// nothing would pass, as Assert.All accepts an empty list.
    /// </summary>
    [Theory]
    [InlineData("src/Stage", 4, "tests")]
    [InlineData("src/Wire", 1, "tests/Wire.Tests")]
    [InlineData("src/Client/Comms", 2, "src/Client")]
    [InlineData("src/Client/UI", 2, "src/Client/UI", "content/views")]
    [InlineData("src/Embedding", 2, "tests/Gallery/Host")]
    public void Every_example_really_runs(string room, int least, params string[] folders)
    {
        // Each file stays a string of its own, so an example must lie unbroken within one file.
        // README.md is filtered out and can't vouch for itself.
        var sources = folders
            .SelectMany(folder =>
                Directory.EnumerateFiles(Path.Combine(Repository.Root, folder), "*.*", SearchOption.AllDirectories)
            )
            .Where(f => f.EndsWith(".cs", StringComparison.Ordinal) || f.EndsWith(".xml", StringComparison.Ordinal))
            .Select(f => Plain(File.ReadAllText(f)))
            .ToList();

        var page = File.ReadAllText(Path.Combine(Repository.Root, room, "README.md"));
        var examples = Example().Matches(page).Select(m => m.Groups[1].Value).ToList();
        Assert.True(examples.Count >= least);
        Assert.All(examples, e => Assert.Contains(sources, s => s.Contains(Plain(e), StringComparison.Ordinal)));
    }

    /// <summary>Removes the indentation, which differs between a README and the code.</summary>
    private static string Plain(string text) =>
        string.Join('\n', text.ReplaceLineEndings("\n").Trim().Split('\n').Select(l => l.Trim()));

    /// <summary>
    /// The lazy group ends at the next fence; a greedy one would swallow everything up to the last.
    /// </summary>
    [GeneratedRegex("```(?:xml|csharp)\n(.*?)```", RegexOptions.Singleline)]
    private static partial Regex Example();
}
