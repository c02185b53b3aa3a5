namespace Kestrune.Desktop;

/// <summary>Makes sure that only one running program uses a data folder.</summary>
internal static class DataLock
{
    /// <summary>Locks a data folder for this program.</summary>
    /// <returns>The lock, which is released when it is disposed of; null when another program uses the folder.</returns>
    public static IDisposable? Take(string folder)
    {
        try
        {
            return new FileStream(
                Path.Combine(folder, "lock"),
                FileMode.OpenOrCreate,
                FileAccess.ReadWrite,
                FileShare.None
            );
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return IsTaken(error)
                ? null
                : throw new IOException($"The data folder can't be used: {error.Message}", error);
        }
    }

    /// <summary>
    /// Whether an error means that another program has locked the file. Only the system's error code tells this from a disk that
    /// can't be written to: 32 on Windows, 11 on Linux, 35 on macOS.
    /// </summary>
    private static bool IsTaken(Exception error) => (error.HResult & 0xffff) is 32 or 11 or 35;
}
