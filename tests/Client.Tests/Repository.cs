/*
 * Climbs from the folder of the running tests to the nearest one that holds Kestrune.slnx.
 */
namespace Kestrune.Client.Tests;

/// <summary>The repository's folder, for tests that read the sources.</summary>
internal static class Repository
{
    /// <summary>
    /// Searched once; a failure reaches callers inside a TypeInitializationException.
    /// </summary>
    public static string Root { get; } = Find();

    private static string Find()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Kestrune.slnx")))
            folder = folder.Parent ?? throw new DirectoryNotFoundException("The tests run outside their repository.");
        return folder.FullName;
    }
}
