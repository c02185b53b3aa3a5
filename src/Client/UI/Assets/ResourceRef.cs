namespace Kestrune.Client.UI;

/// <summary>An asset by its path: loaded once, and from then on at hand at once.</summary>
public class ResourceRef<T>(string path)
    where T : class
{
    private bool _isLoaded;

    public string path { get; } = path;

    /// <summary>Rejected when there is no such asset, or when it is wrong.</summary>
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

    /// <summary>What still has to be downloaded, in bytes.</summary>
    public virtual IPromise<long> GetDownloadSize() => Promise.Resolved(0L);

    public virtual T? Get() => AssetsUtils.GetAsset<T>(path);

    public bool IsLoaded() => _isLoaded;

    public override string ToString() => path;
}

/// <summary>A text file.</summary>
public class TextFileRef(string path) : ResourceRef<string>(path);

/// <summary>A picture.</summary>
public sealed class SpriteRef(string path) : ResourceRef<Sprite>(path);
