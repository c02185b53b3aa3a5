using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Kestrune.Client.Common;

/// <summary>
/// Downloads the assets of features from the content server: documents, pictures, and bundles. Several requests for the same
/// asset share one download. When an asset can't be loaded, nothing is thrown, and the result is empty.
/// </summary>
public class QuillmarRemoteAssetManager(string defaultHost = "", int fetchAttemptCap = 3, Package? below = null)
{
    /// <summary>The least width of a picture. Servers send smaller ones in place of missing pictures.</summary>
    private const float LeastWidth = 5;

    private const string FirstVersion = "1";

    /// <summary>The seconds for which a player waits for a skin.</summary>
    private const float Patience = 6;

    private readonly Dictionary<string, SharedLoad<Response>> _documents = [];
    private readonly Dictionary<string, SharedLoad<Sprite?>> _pictures = [];
    private readonly Dictionary<string, SharedLoad<FetchResponse>> _fetches = [];
    private readonly Dictionary<string, SharedLoad<FeatureSkin?>> _skins = [];
    private readonly BundleLoader _bundles = new(below);

    /// <summary>Raised while a bundle is loaded, with the loaded share from 0 to 1 and the bundle's address.</summary>
    public static Signal<(float Progress, string Address)> onLoadingProgress =>
        Scene.Current.Single(() => new Progress()).Signal;

    /// <summary>The host of all assets for which no other one is given.</summary>
    public string DefaultHost { get; set; } = defaultHost;

    /// <summary>The largest number of attempts to load an asset. There is no pause between them.</summary>
    public int FetchAttemptCap { get; set; } = fetchAttemptCap;

    /// <param name="path">The path on the host, or a whole address.</param>
    /// <param name="antiCache">Whether the asset has to come from the server itself, and not from a cache on the way.</param>
    /// <param name="customHost">The host to use in place of <see cref="DefaultHost"/>.</param>
    /// <param name="suppressErrors">Whether errors are unimportant, and logged with a lower level.</param>
    public IPromise<Response> LoadJSON(
        string path,
        bool antiCache = true,
        string? customHost = null,
        Action<float>? onProgress = null,
        int? fetchAttemptCap = null,
        bool suppressErrors = false,
        CancellationToken cancellationToken = default
    ) =>
        Share(
            _documents,
            path,
            customHost,
            async IPromise<Response> (end) =>
            {
                if (!IsHostValid(path, customHost))
                {
                    LogError(
                        $"Error - trying to fetch remote JSON from path {path} but no host provided.",
                        suppressErrors
                    );
                    return new Response(false);
                }
                var address = BuildRequestUrl(path, antiCache, customHost);
                QuillmarLogger.Debug($"Requesting JSON file from: {address}");
                for (var attempt = 1; attempt <= (fetchAttemptCap ?? FetchAttemptCap); attempt++)
                    try
                    {
                        var text = await LoaderTools.LoadTextFile(address, onProgress, end);
                        var document = JsonNode.Parse(text);
                        QuillmarLogger.Debug($"Attempt {attempt} - Remote JSON file received: {text}");
                        return new Response(true, document);
                    }
                    catch (Exception) when (end.IsCancellationRequested)
                    {
                        break;
                    }
                    catch (JsonException error)
                    {
                        LogError($"Attempt {attempt} - {error.Message}", suppressErrors);
                    }
                    catch (Exception error)
                    {
                        LogError($"Attempt {attempt} - Failed requesting JSON file: \n{error.Message}", suppressErrors);
                    }
                return new Response(false);
            },
            cancellationToken
        );

    /// <summary>
    /// Loads a picture, from this device if it is stored there and <paramref name="antiCache"/> isn't set. The download ends when
    /// all callers have cancelled it.
    /// </summary>
    public IPromise<Sprite?> LoadSprite(
        string path,
        Action<float>? onProgress = null,
        string? customHost = null,
        bool antiCache = false,
        int? fetchAttemptCap = null,
        bool suppressErrors = false,
        CancellationToken cancellationToken = default
    )
    {
        return Share(_pictures, path, customHost, Load, cancellationToken);

        async IPromise<Sprite?> Load(CancellationToken end)
        {
            var known = antiCache ? null : IOTools.LoadTextureFromDisk(path);
            var found =
                known ?? await Download(path, onProgress, customHost, antiCache, fetchAttemptCap, suppressErrors, end);
            return found?.Size.Width >= LeastWidth ? found : null;
        }
    }

    /// <summary>
    /// Loads a bundle, from this device if this version is stored there and <paramref name="antiCache"/> isn't set. The download
    /// ends when all callers have cancelled it.
    /// </summary>
    public IPromise<FetchResponse> LoadAssetBundle(
        string path,
        bool antiCache = false,
        Action<float>? onProgress = null,
        string? customHost = null,
        int? fetchAttemptCap = null,
        bool suppressErrors = false,
        string version = FirstVersion,
        CancellationToken cancellationToken = default
    ) =>
        Share(
            _fetches,
            path,
            customHost,
            async IPromise<FetchResponse> (end) =>
            {
                if (!IsHostValid(path, customHost))
                    return Fail(
                        $"Unable to fetch asset bundle from path {path} - no valid host was specified.",
                        suppressErrors
                    );
                var address = BuildRequestUrl(path, antiCache, customHost);
                // The part after the "#" isn't sent. It only tells the versions on this device apart.
                var key = version == FirstVersion ? address : $"{address}#{version}";
                QuillmarLogger.Debug($"Preloader: Assigned path to progress list: {address}");
                var last = new FetchResponse(null, null);
                for (var attempt = 1; attempt <= (fetchAttemptCap ?? FetchAttemptCap); attempt++)
                    try
                    {
                        await _bundles.Fetch(key, Report, end);
                        var bundle = await _bundles.Load(key, default);
                        QuillmarLogger.Debug($"Asset bundle {path} loaded successfully");
                        return new FetchResponse(bundle, null);
                    }
                    catch (Exception) when (end.IsCancellationRequested)
                    {
                        var message = $"The asset bundle loading operation of {address} was cancelled.";
                        QuillmarLogger.Debug(message);
                        return new FetchResponse(null, message);
                    }
                    catch (ContentException)
                    {
                        return Fail(
                            $"Attempt {attempt} - Cannot download asset bundle: {address}. Bundle is empty or its "
                                + "content are duplicate of already loaded bundle.",
                            suppressErrors
                        );
                    }
                    catch (Exception error)
                    {
                        last = Fail(
                            $"Attempt {attempt} - There was a web request exception when getting the {address} asset "
                                + $"bundle: {error.Message}",
                            suppressErrors
                        );
                    }
                return last;

                void Report(float progress)
                {
                    onProgress?.Invoke(progress);
                    onLoadingProgress.Raise((progress, address));
                }
            },
            cancellationToken
        );

    /// <summary>Loads the first view of a bundle.</summary>
    public async IPromise<(Template? Template, string? ErrorMessage)> LoadTemplateFromAssetBundle(
        string path,
        string version = FirstVersion,
        bool antiCache = false,
        Action<float>? onProgress = null,
        string? customHost = null,
        int? fetchAttemptCap = null,
        CancellationToken cancellationToken = default
    )
    {
        var (bundle, error) = await LoadAssetBundle(
            path,
            antiCache,
            onProgress,
            customHost,
            fetchAttemptCap,
            version: version,
            cancellationToken: cancellationToken
        );
        if (bundle == null)
            return (null, error);
        if (bundle.Views.FirstOrDefault() is { } first)
            return (bundle.Template(first), null);
        var message = $"Bundle {FeatureSkin.NameOf(path)} does not contain any assets.";
        LogError(message, suppressErrors: false);
        return (null, message);
    }

    /// <summary>Loads the skin in a bundle. The last part of the bundle's path is the skin's name.</summary>
    public IPromise<FeatureSkin?> LoadFeatureSkin(
        string bundlePath,
        bool antiCache = false,
        Action<float>? onProgress = null,
        string? customHost = null,
        int? fetchAttemptCap = null,
        string version = FirstVersion,
        CancellationToken cancellationToken = default
    ) =>
        Share(
            _skins,
            bundlePath,
            customHost,
            async IPromise<FeatureSkin?> (end) =>
            {
                var fetched = await LoadAssetBundle(
                    bundlePath,
                    antiCache,
                    onProgress,
                    customHost,
                    fetchAttemptCap,
                    version: version,
                    cancellationToken: end
                );
                return fetched.AssetBundle is { } bundle ? ReadSkin(bundle, bundlePath) : null;
            },
            cancellationToken
        );

    /// <summary>Finds a skin that is shipped with the game, or else loads its bundle.</summary>
    public IPromise<FeatureSkin?> LoadShippedOrRemoteSkin(string bundlePath) =>
        below != null && FeatureSkin.Find(below, FeatureSkin.NameOf(bundlePath)) is { } shipped
            ? Promise.Resolved<FeatureSkin?>(shipped)
            : LoadFeatureSkin(bundlePath);

    /// <summary>
    /// Loads a skin without which a view can open, too, while the player waits: see <see cref="LoadShippedOrRemoteSkin"/>.
    /// </summary>
    /// <returns>
    /// The skin; null when it can't be had within some seconds. Its download goes on, so that it is there the next time.
    /// </returns>
    public IPromise<FeatureSkin?> LoadAwaitedSkin(string bundlePath) =>
        LoadShippedOrRemoteSkin(bundlePath)
            .SetTimeout(Patience)
            .Catch(error =>
            {
                LogError($"{bundlePath} comes too late: {error.Message}", suppressErrors: false);
                return Promise.Resolved<FeatureSkin?>(null);
            });

    /// <summary>The address from which a bundle is loaded, as <see cref="onLoadingProgress"/> names it.</summary>
    public string AddressOf(string path) => BuildRequestUrl(path, antiCache: false, customHost: null);

    /// <summary>Whether a bundle is on this device, and needs no connection.</summary>
    public bool IsBundleCached(string path) => _bundles.IsKept(AddressOf(path));

    private FeatureSkin? ReadSkin(Package bundle, string path)
    {
        try
        {
            return FeatureSkin.Find(bundle, FeatureSkin.NameOf(path));
        }
        catch (InvalidOperationException error)
        {
            LogError($"Asset bundle {path} has texts that can't be read: {error.Message}", suppressErrors: false);
            _bundles.Discard(bundle);
            return null;
        }
    }

    private bool IsHostValid(string path, string? customHost) =>
        IsWhole(path) || !string.IsNullOrWhiteSpace(customHost ?? DefaultHost);

    private static bool IsWhole(string path) => path.Contains("://");

    private string BuildRequestUrl(string path, bool antiCache, string? customHost)
    {
        var host = IsWhole(path) ? "" : (customHost ?? DefaultHost).TrimEnd('/') + "/";
        var address = host + path;
        return antiCache ? $"{address}?c={Now.Local.Ticks.ToString(CultureInfo.InvariantCulture)}" : address;
    }

    private static void LogError(string message, bool suppressErrors) =>
        QuillmarLogger.Log(message, suppressErrors ? LoggingLevel.Warn : LoggingLevel.Error);

    private static FetchResponse Fail(string message, bool suppressErrors)
    {
        LogError(message, suppressErrors);
        return new FetchResponse(null, message);
    }

    private async IPromise<FileSprite?> Download(
        string path,
        Action<float>? onProgress,
        string? customHost,
        bool antiCache,
        int? fetchAttemptCap,
        bool suppressErrors,
        CancellationToken cancellationToken
    )
    {
        if (!IsHostValid(path, customHost))
        {
            LogError($"Unable to fetch texture from path {path} - no valid host was specified.", suppressErrors);
            return null;
        }
        var address = BuildRequestUrl(path, antiCache, customHost);
        for (var attempt = 1; attempt <= (fetchAttemptCap ?? FetchAttemptCap); attempt++)
            try
            {
                QuillmarLogger.Debug($"Requesting image load: {address}. Try num: {attempt}");
                var picture = await LoaderTools.LoadTexture2D(address, onProgress, cancellationToken);
                if (picture.Size.Width > LeastWidth)
                    IOTools.SaveImageToDisk(path, picture);
                return picture;
            }
            catch (Exception) when (cancellationToken.IsCancellationRequested)
            {
                QuillmarLogger.Debug($"The image loading operation of {address} was cancelled.");
                return null;
            }
            catch (Exception error)
            {
                LogError(
                    $"Attempt {attempt} - Error loading remote image, request error: {error.Message}",
                    suppressErrors
                );
            }
        return null;
    }

    /// <summary>
    /// Loads an asset once for all callers who ask for it at the same time. The load ends early when all of them have cancelled
    /// it.
    /// </summary>
    private IPromise<T> Share<T>(
        Dictionary<string, SharedLoad<T>> loads,
        string path,
        string? customHost,
        Func<CancellationToken, IPromise<T>> work,
        CancellationToken cancellationToken
    )
    {
        var key = $"{customHost ?? DefaultHost}/{path}";
        if (loads.TryGetValue(key, out var running) && running.IsRunning)
            return running.Join(cancellationToken);
        var load = new SharedLoad<T>(work);
        var outcome = load.Join(cancellationToken);
        if (load.IsRunning)
        {
            loads[key] = load;
            outcome.OnSettled(() =>
            {
                // There may be a newer load, begun after all callers of this one had given up.
                if (loads.GetValueOrDefault(key) == load)
                    loads.Remove(key);
            });
        }
        return outcome;
    }

    private sealed class Progress
    {
        public Signal<(float, string)> Signal { get; } = new();
    }
}

/// <summary>The result of a download: a bundle, or the reason why there is none.</summary>
public sealed record FetchResponse(Package? AssetBundle, string? ErrorMessage);
