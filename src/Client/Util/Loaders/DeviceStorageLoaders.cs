using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Client.Util;

/// <summary>Loads assets by their addresses, and stores them on this device.</summary>
public abstract class DeviceStorageLoaderBase<TValue> : LoaderBase<string, TValue, DeviceStorageOptions>
    where TValue : class
{
    protected static DeviceStorage Storage => DeviceStorage.instance;

    protected abstract TValue? Read(string url, DeviceStorageOptions options);

    protected sealed override bool GetCachedAsset(
        string key,
        DeviceStorageOptions options,
        [MaybeNullWhen(false)] out TValue value
    ) => (value = Read(key, options)) != null;
}

/// <summary>Loads texts by their addresses, and stores them on this device.</summary>
public sealed class TextLoader : DeviceStorageLoaderBase<string>
{
    protected override IPromise<string> LoadAsset(string key, Action<float>? onProgress) =>
        LoaderTools.LoadTextFile(key, onProgress);

    protected override string? Read(string url, DeviceStorageOptions options) => Storage.GetText(url, options);

    protected override void CacheAsset(string key, string value, DeviceStorageOptions options) =>
        Storage.AddText(key, value, options);
}

/// <summary>Loads pictures by their addresses, and stores them on this device.</summary>
public sealed class SpriteLoader : DeviceStorageLoaderBase<FileSprite>
{
    protected override IPromise<FileSprite> LoadAsset(string key, Action<float>? onProgress) =>
        LoaderTools.LoadTexture2D(key, onProgress);

    protected override FileSprite? Read(string url, DeviceStorageOptions options) => Storage.GetTexture(url, options);

    protected override void CacheAsset(string key, FileSprite value, DeviceStorageOptions options) =>
        Storage.AddTexture(key, value, options);
}
