using System.Security.Cryptography;
using System.Text;

namespace Kestrune.Client.Util;

/// <summary>
/// Reads and writes the cache of downloaded files. Without a folder for the cache, as in tests, no pictures are stored.
/// </summary>
public static class IOTools
{
    public const string texturesFolder = "textures/";
    public const int DAYS_TO_KEEP_CACHE = 90;

    /// <summary>Whether stored pictures are used. The server can turn that off, to have all of them loaded again.</summary>
    private static bool UsesCache =>
        !bool.FalseString.Equals(
            LocalDataController.Instance?.GetSetting("UseCacheForRemoteAssets", ""),
            StringComparison.OrdinalIgnoreCase
        );

    /// <summary>Returns the last part of an address, such as "cup.png".</summary>
    public static string GetFileNameFromUrl(string url)
    {
        var pieces = url.Split(['/', '\\'], StringSplitOptions.RemoveEmptyEntries);
        if (pieces.Length > 0)
            return pieces[^1];
        QuillmarLogger.Error("GetFileNameFromUrl --> path is null");
        return "";
    }

    public static string? GetPersistentDataPath() => Scene.Current.Single<Folders>()?.Cache;

    public static FileSprite? LoadTextureFromDisk(string url)
    {
        if (Locate(PlaceOf(url)) is not { } path || !File.Exists(path) || !UsesCache)
            return null;
        try
        {
            var texture = new FileSprite(File.ReadAllBytes(path));
            QuillmarLogger.Info($"File loaded from disk: {path}");
            return texture;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ContentException)
        {
            QuillmarLogger.Error($"LoadTextureFromDisk error:{error.Message}");
            return null;
        }
    }

    /// <summary>
    /// Stores a picture, and deletes those that are too old. If the picture can't be written, all others are deleted to make
    /// room.
    /// </summary>
    public static void SaveImageToDisk(string url, FileSprite texture)
    {
        CleanOldFiles(texturesFolder, DAYS_TO_KEEP_CACHE);
        if (Locate(PlaceOf(url)) is not { } path || !UsesCache)
            return;
        try
        {
            Write(path, texture.File);
            QuillmarLogger.Info($"Saved file to disk: {path}");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            QuillmarLogger.Error($"Cannot save image {GetFileNameFromUrl(url)} to disk. Exception: {error.Message}");
            CleanOldFiles(texturesFolder, 0);
        }
    }

    public static void CleanOldFiles(string folder, int daysToKeep)
    {
        if (Locate(folder) is not { } path || !Directory.Exists(path))
            return;
        foreach (var file in Directory.EnumerateFiles(path, "*", SearchOption.AllDirectories))
            if (FileExpired(file, daysToKeep))
                TryDelete(file);
    }

    /// <summary>Deletes all files in a folder of the cache.</summary>
    /// <returns>Whether all files could be deleted.</returns>
    public static bool Clear(string folder)
    {
        // Files may be younger than 0 days if the clock was changed.
        CleanOldFiles(folder, int.MinValue);
        return Locate(folder) is not { } path
            || !Directory.Exists(path)
            || !Directory.EnumerateFiles(path, "*", SearchOption.AllDirectories).Any();
    }

    /// <summary>Deletes everything in a folder.</summary>
    public static void ClearFolder(string path)
    {
        Directory.Delete(path, recursive: true);
        Directory.CreateDirectory(path);
    }

    /// <summary>Whether a file was written more than the given number of days ago; true for a missing file.</summary>
    public static bool FileExpired(string path, double days) =>
        (Now.Source.GetUtcNow() - File.GetLastWriteTimeUtc(path)).TotalDays > days;

    /// <summary>Writes a file under another name and then renames it, so that no half-written file is ever read.</summary>
    public static void Write(string path, byte[] content)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path + ".new", content);
        File.Move(path + ".new", path, overwrite: true);
    }

    /// <summary>Makes a name for a file or folder from any text. Equal texts have the same name.</summary>
    public static string Mark(string text) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)).AsSpan(0, 16));

    /// <summary>
    /// The path at which the picture of an address is stored. Each picture has a folder of its own, as many are called
    /// icon.png.
    /// </summary>
    private static string PlaceOf(string url)
    {
        var path = Uri.TryCreate(url, UriKind.Absolute, out var address) ? address.PathAndQuery : url;
        return $"{texturesFolder}{Mark(path)}/{GetFileNameFromUrl(url).Split('?')[0]}";
    }

    private static string? Locate(string name) =>
        GetPersistentDataPath() is { } folder ? Folders.Inside(folder, name) : null;

    private static void TryDelete(string file)
    {
        QuillmarLogger.Info($"Deleting file from DISK: {file}");
        try
        {
            File.Delete(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            QuillmarLogger.Error($"cannot clean old data files: {error.Message}");
        }
    }
}
