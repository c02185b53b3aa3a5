using System.Text;
using System.Text.Json;

namespace Kestrune.Client.Util;

/// <summary>
/// Stores downloaded texts and pictures, so that they are there when the program starts again. Without a folder for the cache,
/// as in some tests, nothing is stored.
/// </summary>
public sealed class DeviceStorage
{
    private readonly DeviceStorageCatalog? _catalog;

    private DeviceStorage(string? cacheFolder)
    {
        if (cacheFolder == null)
            return;
        var folder = Path.Combine(cacheFolder, "Common.DeviceStorage");
        var catalogPath = Path.Combine(folder, "catalog.json");
        // The files are in a folder of their own, so that none can replace the catalog.
        storagePath = Path.Combine(folder, "files");
        Directory.CreateDirectory(storagePath);
        var known = Read(catalogPath);
        _catalog = new(catalogPath, storagePath, known ?? new(DeviceStorageCatalog.currentVersion, []));
        if (known == null)
            _catalog.Save();
    }

    public static DeviceStorage instance =>
        Scene.Current.Single(() => new DeviceStorage(IOTools.GetPersistentDataPath()));

    public string? storagePath { get; }

    /// <returns>Whether the picture was stored.</returns>
    public bool AddTexture(string url, FileSprite texture, DeviceStorageOptions options) =>
        Add(url, texture.File, options);

    public bool AddText(string url, string text, DeviceStorageOptions options) =>
        Add(url, Encoding.UTF8.GetBytes(text), options);

    public FileSprite? GetTexture(string url, DeviceStorageOptions options) =>
        Get(url, options, bytes => new FileSprite(bytes));

    public string? GetText(string url, DeviceStorageOptions options) => Get(url, options, Encoding.UTF8.GetString);

    public bool Contains(string url) => _catalog?.GetFile(url) != null;

    public void Remove(string url)
    {
        if (_catalog?.GetFile(url) is { } file)
            _catalog.Remove(file);
    }

    /// <summary>Deletes all stored files, but not the catalog that lists them.</summary>
    public void DeleteStorage()
    {
        if (storagePath != null)
            IOTools.ClearFolder(storagePath);
    }

    public override string ToString() =>
        $"{nameof(DeviceStorage)} rootDirectoryPath:{storagePath} catalog:\n{_catalog}";

    public void Refresh() => _catalog?.Refresh();

    private bool Add(string url, byte[] content, DeviceStorageOptions options)
    {
        var file = new DeviceStorageFile(DeviceStorageFile.UrlToLocalPath(url), options.daysToKeep);
        if (options.daysToKeep <= 0 || _catalog?.PathOf(file) is not { } path)
            return false;
        try
        {
            IOTools.Write(path, content);
            _catalog.Add(file);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            QuillmarLogger.Error($"DeviceStorage WriteFile error:{error.Message}");
            return false;
        }
    }

    /// <summary>
    /// Reads a stored file. From then on, the file is kept for the number of days in the options, counted from its download.
    /// </summary>
    private T? Get<T>(string url, DeviceStorageOptions options, Func<byte[], T> decode)
        where T : class
    {
        if (_catalog?.GetFile(url) is not { } file || _catalog.PathOf(file) is not { } path)
            return null;
        if (file.daysToKeep != options.daysToKeep)
            _catalog.Update(file, options.daysToKeep);
        try
        {
            return decode(File.ReadAllBytes(path));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or ContentException)
        {
            QuillmarLogger.Error($"DeviceStorage ReadFile error:{error.Message}");
            return null;
        }
    }

    /// <summary>
    /// Reads the catalog of stored files. If there is no valid one, the files are of no use and are deleted.
    /// </summary>
    /// <returns>The catalog's content; null without a valid catalog.</returns>
    private DeviceStorageCatalogData? Read(string catalogPath)
    {
        try
        {
            if (
                File.Exists(catalogPath)
                && JsonSerializer.Deserialize<DeviceStorageCatalogData>(File.ReadAllBytes(catalogPath))
                    is { data: not null } known
                && known.data.All(file => file is { localPath: ['/', ..] })
            )
                return known;
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            QuillmarLogger.Error($"DeviceStorage catalog error:{error.Message}");
        }
        IOTools.ClearFolder(storagePath!);
        return null;
    }
}
