namespace Kestrune.LocalServer;

/// <summary>The data files that are built into the server.</summary>
internal static class EmbeddedFile
{
    public static Stream Open(string name) =>
        typeof(EmbeddedFile).Assembly.GetManifestResourceStream(name)
        ?? throw new FileNotFoundException($"The server has no file {name}.");
}
