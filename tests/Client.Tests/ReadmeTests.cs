using System.Text.RegularExpressions;

namespace Kestrune.Client.Tests;

/// <summary>The examples on the stage's page are pieces of files that are built and tested.</summary>
public sealed partial class ReadmeTests
{
    [Fact]
    public void Every_example_really_runs()
    {
        var sources = Directory
            .EnumerateFiles(Path.Combine(Repository.Root, "tests"), "*.*", SearchOption.AllDirectories)
            .Where(f => f.EndsWith(".cs", StringComparison.Ordinal) || f.EndsWith(".xml", StringComparison.Ordinal))
            .Select(f => Plain(File.ReadAllText(f)))
            .ToList();

        var page = File.ReadAllText(Path.Combine(Repository.Root, "src", "Stage", "README.md"));
        var examples = Example().Matches(page).Select(m => m.Groups[1].Value).ToList();
        Assert.True(examples.Count >= 4);
        Assert.All(examples, e => Assert.Contains(sources, s => s.Contains(Plain(e), StringComparison.Ordinal)));
    }

    /// <summary>Without the indentation, which is another one on the page.</summary>
    private static string Plain(string text) =>
        string.Join('\n', text.ReplaceLineEndings("\n").Trim().Split('\n').Select(l => l.Trim()));

    [GeneratedRegex("```(?:xml|csharp)\n(.*?)```", RegexOptions.Singleline)]
    private static partial Regex Example();
}
