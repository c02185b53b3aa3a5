namespace Kestrune.Client.UI;

/// <summary>
/// Shows the progress of downloads as a bar and in percent, or a waiting sign when nothing has to be downloaded.
/// </summary>
public sealed class PreloaderView : BgViewBehaviour
{
    private const float fadeInDuration = 0.3f;
    private const float fadeOutDuration = 0.4f;

    private readonly Dictionary<string, float> _bundleDownloadingProgresses = [];

    [FromView]
    private readonly Node _modalBg = null!,
        _spinner = null!,
        _progressContainer = null!,
        _fill = null!,
        _mask = null!;

    [FromView]
    private readonly TextField _precentageText = null!;

    public void Show(IReadOnlyCollection<string>? bundles)
    {
        Clear();
        Node.Active = Node.Hittable = true;
        var isCached = Bg.C.assetBundles.AreAllBundlesCached(bundles);
        _spinner.Active = isCached;
        _progressContainer.Active = !isCached;
        if (isCached)
        {
            _modalBg.Alpha = 1;
            return;
        }
        foreach (var bundle in bundles!)
            _bundleDownloadingProgresses[bundle] = 0;
        _modalBg.Tween().Fade(1, fadeInDuration);
        _progressContainer.Tween().Fade(1, fadeInDuration);
    }

    /// <summary>Hides the progress at once, and then the darkness. Clicks already go through it.</summary>
    public void FadeOut()
    {
        var darkness = _modalBg.Alpha;
        Clear();
        Node.Hittable = _spinner.Active = false;
        _modalBg.Tween().Fade(0, fadeOutDuration, Ease.InQuad, darkness).OnDone(() => Node.Active = false);
    }

    /// <summary>Hides the progress and sets it back to 0.</summary>
    public void Clear()
    {
        _bundleDownloadingProgresses.Clear();
        _modalBg.Tween().Kill();
        _progressContainer.Tween().Kill();
        _modalBg.Alpha = 0;
        _progressContainer.Alpha = 0;
        Show(0);
    }

    /// <summary>
    /// Shows the progress of a bundle. While certain bundles are awaited, other downloads, such as the picture of a button, don't
    /// count.
    /// </summary>
    public void UpdateProgress(float value, string path)
    {
        if (_bundleDownloadingProgresses.Count > 0 && !_bundleDownloadingProgresses.ContainsKey(path))
            return;
        _bundleDownloadingProgresses[path] = value;
        Show(_bundleDownloadingProgresses.Values.Average());
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(
            Bg.C.assetBundles,
            nameof(AssetBundleController.onLoadingProgress),
            (Action<float, string>)UpdateProgress
        );
    }

    private void Show(float progress)
    {
        _precentageText.text = $"{(int)(progress * 100)}%";
        _fill.Width = progress * _mask.Width;
    }
}
