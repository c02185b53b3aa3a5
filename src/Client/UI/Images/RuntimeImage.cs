using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>Shows a picture that is known only at runtime, such as one from the content server.</summary>
public sealed class RuntimeImage : BgViewBehaviour
{
    private static readonly SKColor Missing = new(14, 14, 14, 77);

    private readonly Dictionary<string, Sprite> _cache = [];
    private string _url = "";
    private SKColor _imageDefaultColor;
    private Sprite? _imageFallback;

    /// <summary>
    /// Whether the picture from the view's file is shown until the loaded one is there. Otherwise, its place is
    /// darkened.
    /// </summary>
    public bool useCurrentImageAsFallback { get; set; }

    public Picture image => field ??= Node.Get<Picture>()!;

    /// <summary>The loader that all runtime images share, so that no picture is downloaded twice at the same time.</summary>
    internal static SpriteLoader Loader => Scene.Current.Single(() => new SpriteLoader());

    /// <summary>
    /// Loads and shows a picture. After several calls the picture of the last one is shown, whichever is loaded first.
    /// </summary>
    public IPromise<Sprite> Load(string url, DeviceStorageOptions storage, bool showPreloader) =>
        Load(url, () => Loader.Load(url, storage), showPreloader);

    /// <inheritdoc cref="Load(string, DeviceStorageOptions, bool)"/>
    /// <param name="load">Called to load the picture, unless that has happened before.</param>
    public IPromise<Sprite> Load(string url, Func<IPromise<Sprite>> load, bool showPreloader)
    {
        if (string.IsNullOrEmpty(url))
            return Promise.Rejected<Sprite>(new ArgumentNullException(nameof(url)));
        _url = url;
        if (_cache.TryGetValue(url, out var known))
        {
            UpdateView();
            return Promise.Resolved(known);
        }
        var wheel = showPreloader ? ShowWheel() : null;
        return load()
            .Then(sprite => _cache[url] = sprite)
            .Catch<Sprite>(error =>
            {
                Bg.ReportError($"{url} download error:{error.Message}");
                throw error;
            })
            .Finally(() =>
            {
                wheel?.gameobject.Destroy();
                if (IsLive)
                    UpdateView();
            });
    }

    /// <summary>Shows a picture that exists already, as if it had been loaded from this address.</summary>
    public IPromise<Sprite> Show(string url, Sprite sprite)
    {
        _url = url;
        _cache[url] = sprite;
        if (IsLive)
            UpdateView();
        return Promise.Resolved(sprite);
    }

    public bool IsLoaded(string? url) => !string.IsNullOrEmpty(url) && _cache.ContainsKey(url);

    /// <summary>Shows the loaded picture. Until there is one, shows the view's own picture or darkens its place.</summary>
    public void UpdateView()
    {
        var sprite = _cache.GetOrDefault(_url) ?? (useCurrentImageAsFallback ? _imageFallback : null);
        image.Color = sprite == null ? Missing : _imageDefaultColor;
        if (sprite != null)
            image.Sprite = sprite;
    }

    protected override void OnCreate()
    {
        _imageDefaultColor = image.Color;
        _imageFallback = image.Sprite;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        UpdateView();
    }

    private Preloader ShowWheel()
    {
        var wheel = new Preloader(Node);
        wheel.gameobject.SetScale(0.5f);
        wheel.Show();
        return wheel;
    }
}
