namespace Kestrune.Stage;

/// <summary>The folders in which the program stores its files, at the places that each system has for them.</summary>
public sealed class Folders
{
    /// <param name="name">The name of the program's folders.</param>
    /// <param name="root">One folder for everything; null uses the places that the system has for each kind of file.</param>
    public Folders(string name, string? root = null)
    {
        Data = root ?? Path.Combine(Base(Environment.SpecialFolder.LocalApplicationData), name);
        Cache = root != null ? Path.Combine(root, "cache") : Path.Combine(CacheBase(), name);
        OtherPrograms =
            root != null ? Path.Combine(root, "other programs") : Base(Environment.SpecialFolder.ApplicationData);
        Pictures = Path.Combine(root ?? Base(Environment.SpecialFolder.MyPictures), name);
        Directory.CreateDirectory(Data);
        if (!CanWrite(Cache))
            Cache = Directory.CreateTempSubdirectory(name.Replace(' ', '-')).FullName;
    }

    /// <summary>The folder for what must be kept, such as the account and the settings.</summary>
    public string Data { get; }

    /// <summary>
    /// The folder for what can be downloaded or made again. If the usual one can't be written to, this is a temporary folder.
    /// </summary>
    public string Cache { get; }

    /// <summary>The folder in which other programs of the same user store their data, for taking over data from them.</summary>
    public string OtherPrograms { get; }

    /// <summary>The folder for pictures that the program saves for the player.</summary>
    public string Pictures { get; }

    /// <summary>
    /// The full path of a file below a folder; null when the relative path doesn't lead to a place inside that folder.
    /// </summary>
    public static string? Inside(string folder, string relative)
    {
        var root = Path.GetFullPath(folder + Path.DirectorySeparatorChar);
        string full;
        try
        {
            full = Path.GetFullPath(Path.Combine(root, relative));
        }
        catch (ArgumentException)
        {
            return null;
        }
        return full.StartsWith(root, StringComparison.Ordinal) && full.Length > root.Length ? full : null;
    }

    private static bool CanWrite(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            File.Create(Path.Combine(folder, ".probe"), 1, FileOptions.DeleteOnClose).Dispose();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    private static string CacheBase()
    {
        if (OperatingSystem.IsMacOS())
            return Path.Combine(Base(Environment.SpecialFolder.UserProfile), "Library", "Caches");
        if (OperatingSystem.IsWindows())
            return Path.Combine(Base(Environment.SpecialFolder.LocalApplicationData), "Cache");
        var set = Environment.GetEnvironmentVariable("XDG_CACHE_HOME");
        return !string.IsNullOrEmpty(set) ? set : Path.Combine(Base(Environment.SpecialFolder.UserProfile), ".cache");
    }

    private static string Base(Environment.SpecialFolder folder)
    {
        var path = Environment.GetFolderPath(folder, Environment.SpecialFolderOption.DoNotVerify);
        return path.Length > 0 ? path : Path.GetTempPath();
    }
}
