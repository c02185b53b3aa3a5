using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Client.Core;

/// <summary>Downloads players' pictures, and remembers the last ones, so that a player who is seen again has a face at once.</summary>
public sealed class UserPictureLoader : LoaderBase<string, Sprite, NoCacheOptions>
{
    private const int MostPictures = 50;

    private readonly OrderedDictionary<string, Sprite> _pictures = [];

    protected override IPromise<Sprite> LoadAsset(string key, Action<float>? onProgress) =>
        LoaderTools.LoadSprite(key, onProgress, ImageCache.None);

    protected override bool GetCachedAsset(
        string key,
        NoCacheOptions options,
        [MaybeNullWhen(false)] out Sprite value
    ) => _pictures.TryGetValue(key, out value);

    protected override void CacheAsset(string key, Sprite value, NoCacheOptions options)
    {
        if (_pictures.Count == MostPictures)
            _pictures.RemoveAt(0);
        _pictures.Add(key, value);
    }
}
