using System.Text.Json;

namespace Kestrune.Client.Util;

/// <summary>The number of days for which a download is stored; 0 when it isn't.</summary>
public sealed record DeviceStorageOptions(float daysToKeep);

/// <summary>A stored download. Its path is its address without the server and the query.</summary>
public sealed record DeviceStorageFile(string localPath, float daysToKeep, int version = 1)
{
    /// <summary>Returns the path under which a download is stored: its address without the server and the query.</summary>
    public static string UrlToLocalPath(string url) => "/" + new Uri(url).LocalPath.TrimStart('/', '\\');

    public override string ToString() =>
        $"{nameof(DeviceStorageFile)}{{localPath:{localPath} daysToKeep:{daysToKeep} version:{version} }}";
}

/// <summary>The list of the files in a <see cref="DeviceStorage"/>. Changes are written to the disk once per frame at most.</summary>
public sealed class DeviceStorageCatalog
{
    public const int currentVersion = 1;

    private readonly string _catalogPath;
    private readonly string _storagePath;

    /// <summary>The stored files by their paths, in the order in which they were stored.</summary>
    private readonly OrderedDictionary<string, DeviceStorageFile> _files = [];

    private readonly EventSync _writer;

    public DeviceStorageCatalog(string catalogPath, string storagePath, DeviceStorageCatalogData data)
    {
        _catalogPath = catalogPath;
        _storagePath = storagePath;
        _writer = new EventSync(Write);
        foreach (var file in data.data)
            if (!_files.TryAdd(file.localPath, file))
                QuillmarLogger.Error($"DeviceStorage identical url:{file.localPath}");
        Refresh();
        if (_files.Count == data.data.Count)
            return;
        QuillmarLogger.Info($"DeviceStorage Init cleaned files:{data.data.Count - _files.Count}");
        Save();
    }

    public IReadOnlyCollection<DeviceStorageFile> GetFiles() => _files.Values;

    public DeviceStorageFile? GetFile(string url) => _files.GetValueOrDefault(DeviceStorageFile.UrlToLocalPath(url));

    /// <summary>The path of a file on the disk; null when its address leads out of the folder.</summary>
    public string? PathOf(DeviceStorageFile file) => Folders.Inside(_storagePath, file.localPath[1..]);

    /// <summary>Adds a file to the catalog. It replaces an earlier file with the same path.</summary>
    public void Add(DeviceStorageFile file)
    {
        if (_files.Remove(file.localPath, out var existing))
            QuillmarLogger.Error(
                $"DeviceStorage weird edge case -duplicate file addition. new file:{file}\n existing file:{existing}"
            );
        else
            QuillmarLogger.Info($"DeviceStorage adding new file:{PathOf(file)}");
        _files.Add(file.localPath, file);
        Save();
    }

    /// <summary>Changes the number of days for which a file is kept.</summary>
    public void Update(DeviceStorageFile file, float daysToKeep)
    {
        _files[file.localPath] = file with { daysToKeep = daysToKeep };
        Save();
    }

    /// <summary>Removes a file from the catalog. The file itself stays on the disk.</summary>
    public bool Remove(DeviceStorageFile file)
    {
        if (!_files.Remove(file.localPath))
            return false;
        Save();
        return true;
    }

    /// <summary>Removes files from the catalog that are too old, or no longer on the disk.</summary>
    public void Refresh()
    {
        var old = _files.Values.Where(f => PathOf(f) is not { } path || IOTools.FileExpired(path, f.daysToKeep));
        var removed = old.ToArray().Count(Remove);
        if (removed > 0)
            QuillmarLogger.Info($"DeviceStorage removed old files:{removed}");
    }

    public void Save() => _writer.Invoke();

    public override string ToString() =>
        $"{nameof(DeviceStorageCatalog)}{{_catalogPath:{_catalogPath} _files:[{FormatUtils.FormatList(_files.Values, "\n")}] }}";

    private void Write()
    {
        try
        {
            var data = new DeviceStorageCatalogData(currentVersion, [.. _files.Values]);
            IOTools.Write(_catalogPath, JsonSerializer.SerializeToUtf8Bytes(data));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            QuillmarLogger.Error($"DeviceStorage Write Catalog error:{error.Message}");
        }
    }
}

/// <summary>The content of the file in which a <see cref="DeviceStorageCatalog"/> is saved.</summary>
public sealed record DeviceStorageCatalogData(int version, IReadOnlyList<DeviceStorageFile> data);
