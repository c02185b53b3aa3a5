namespace Kestrune.Desktop;

/// <summary>Keeps a data folder for one running program.</summary>
internal static class DataLock
{
    /// <exception cref="IOException">Another one has it.</exception>
    public static IDisposable Take(string folder)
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
        catch (IOException error)
        {
            throw new IOException($"Kestrune Backgammon is already running with the data folder {folder}.", error);
        }
    }
}
