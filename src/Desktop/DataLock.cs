namespace Kestrune.Desktop;

/// <summary>Keeps a data folder for one running program.</summary>
internal static class DataLock
{
    /// <returns>Null when another program has it.</returns>
    /// <exception cref="IOException">Nothing can be written there.</exception>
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

    /// <summary>Only the system's number tells it from a disk that can't be written: Windows, Linux, macOS.</summary>
    private static bool IsTaken(Exception error) => (error.HResult & 0xffff) is 32 or 11 or 35;
}
