/*
 * Loads a sheet as two files, the layout from XML and the picture from PNG, and keeps the finished
 * pair in memory by key.
 */
using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Client.Core;

/// <summary>Loads sheets of pictures, each only once. The keys are their addresses without an extension.</summary>
internal sealed class SheetLoader : LoaderBase<string, TexturePackerSkin, ImageCache>
{
    private readonly Dictionary<string, TexturePackerSkin> _cachedSkins = [];

    protected override async IPromise<TexturePackerSkin> LoadAsset(string key, Action<float>? onProgress)
    {
        // The key "a/b" stands for "a/b.xml" and "a/b.png"; an empty one would ask for bare
        // extensions.
        if (key == "")
            throw new ArgumentException("texture atlas url is empty");
        Bg.Report($"Loading TexturePacker Skin:{key}");
        // The layout comes first, so if it is missing or malformed, the picture isn't requested.
        var layout = TextureAtlas.Parse(await LoaderTools.LoadTextFile($"{key}.xml"));
        return new(layout, await LoaderTools.LoadSprite($"{key}.png", onProgress, ImageCache.Disk));
    }

    /// <summary>
    /// The options play no part in the lookup: a key has one entry, whatever they are.
    /// </summary>
    protected override bool GetCachedAsset(
        string key,
        ImageCache options,
        [MaybeNullWhen(false)] out TexturePackerSkin value
    ) => _cachedSkins.TryGetValue(key, out value);

    protected override void CacheAsset(string key, TexturePackerSkin value, ImageCache options) =>
        _cachedSkins[key] = value;
}
