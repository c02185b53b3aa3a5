namespace Kestrune.Content;

/// <summary>The folder of the shipped views, pictures, sounds, texts and fonts at run time.</summary>
public static class ContentFolder
{
    public static string Path { get; } = System.IO.Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>The folders of the features: each holds everything that belongs to one feature.</summary>
    public static IEnumerable<string> Features =>
        Directory.EnumerateDirectories(System.IO.Path.Combine(Path, "features")).Order(StringComparer.Ordinal);
}
