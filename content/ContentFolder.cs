namespace Kestrune.Content;

/// <summary>The folder of the shipped views, pictures, sounds, texts and fonts at run time.</summary>
public static class ContentFolder
{
    public static string Path { get; } = Find();

    /// <summary>The folders of the features: each holds everything that belongs to one feature.</summary>
    public static IEnumerable<string> Features =>
        Directory.EnumerateDirectories(System.IO.Path.Combine(Path, "features")).Order(StringComparer.Ordinal);

    private static string Find()
    {
        var beside = System.IO.Path.Combine(AppContext.BaseDirectory, "content");
        // In a release for macOS, only programs may be beside the program.
        return OperatingSystem.IsMacOS() && !Directory.Exists(beside)
            ? System.IO.Path.GetFullPath("../Resources/content", AppContext.BaseDirectory)
            : beside;
    }
}
