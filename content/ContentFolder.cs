namespace Kestrune.Content;

/// <summary>Where the shipped views, pictures, sounds, texts and fonts lie at run time.</summary>
public static class ContentFolder
{
    public static string Path { get; } = System.IO.Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>The folders of the features, each with all that belongs to one.</summary>
    public static IEnumerable<string> Features =>
        Directory.EnumerateDirectories(System.IO.Path.Combine(Path, "features")).Order(StringComparer.Ordinal);
}
