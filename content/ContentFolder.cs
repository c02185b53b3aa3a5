namespace Kestrune.Content;

/// <summary>Where the shipped views, pictures, sounds, texts and fonts lie at run time.</summary>
public static class ContentFolder
{
    public static string Path { get; } = System.IO.Path.Combine(AppContext.BaseDirectory, "content");
}
