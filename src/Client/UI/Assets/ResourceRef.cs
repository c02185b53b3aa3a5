namespace Kestrune.Client.UI;

/// <summary>A reference to an asset of the loaded content, by its path.</summary>
public class ResourceRef<T>(string path)
    where T : class
{
    private bool _isLoaded;

    public string path { get; } = path;

    /// <summary>Finds the asset. The promise is rejected when the asset doesn't exist or is malformed.</summary>
    public virtual IPromise<T> Load(Action<float>? onProgress = null)
    {
        try
        {
            var asset = Get() ?? throw new FileNotFoundException($"there is no {path}");
            _isLoaded = true;
            onProgress?.Invoke(1);
            return Promise.Resolved(asset);
        }
        catch (Exception error)
        {
            return Promise.Rejected<T>(error);
        }
    }

    /// <summary>The number of bytes that have to be downloaded first: 0, since the content is on this machine.</summary>
    public virtual IPromise<long> GetDownloadSize() => Promise.Resolved(0L);

    public virtual T? Get() => AssetsUtils.GetAsset<T>(path);

    public bool IsLoaded() => _isLoaded;

    public override string ToString() => path;
}

/// <summary>A reference to a text file.</summary>
public class TextFileRef(string path) : ResourceRef<string>(path);

/// <summary>A reference to a picture.</summary>
public sealed class SpriteRef(string path) : ResourceRef<Sprite>(path);
