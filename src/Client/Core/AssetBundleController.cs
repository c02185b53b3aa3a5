namespace Kestrune.Client.Core;

/// <summary>Downloaded packages of views, pictures and sounds.</summary>
public class AssetBundleController
{
    /// <summary>How much of a package has arrived, from 0 to 1, and its address.</summary>
    public event Action<float, string>? onLoadingProgress;

    public bool AreAllBundlesCached(IEnumerable<string>? paths) => paths == null || paths.All(string.IsNullOrEmpty);

    protected void ReportProgress(float progress, string path) => onLoadingProgress?.Invoke(progress, path);
}
