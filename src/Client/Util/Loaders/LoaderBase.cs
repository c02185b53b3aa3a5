using System.Diagnostics.CodeAnalysis;

namespace Kestrune.Client.Util;

/// <summary>
/// The base of loaders that find assets by a key. They look in their cache first, and load an asset only once for all callers
/// who want it at the same time.
/// </summary>
public abstract class LoaderBase<TKey, TValue, TOptions>
    where TKey : notnull
{
    private readonly Dictionary<TKey, IPromise<TValue>> _inProgress = [];

    /// <summary>Loads an asset. Every error, even that of a malformed key, rejects the promise.</summary>
    public IPromise<TValue> Load(TKey key, TOptions options, Action<float>? onProgress = null)
    {
        try
        {
            return Find(key, options, onProgress);
        }
        catch (Exception error)
        {
            return Promise.Rejected<TValue>(error);
        }
    }

    private IPromise<TValue> Find(TKey key, TOptions options, Action<float>? onProgress)
    {
        if (GetCachedAsset(key, options, out var known))
            return Promise.Resolved(known);
        if (_inProgress.TryGetValue(key, out var running))
            return running;
        var load = Promises
            .Try(() => LoadAsset(key, onProgress))
            .Then(value =>
            {
                CacheAsset(key, value, options);
                return value;
            })
            .Finally(() => _inProgress.Remove(key));
        if (load.State == PromiseState.Pending)
            _inProgress[key] = load;
        return load;
    }

    protected abstract IPromise<TValue> LoadAsset(TKey key, Action<float>? onProgress);

    protected abstract bool GetCachedAsset(TKey key, TOptions options, [MaybeNullWhen(false)] out TValue value);

    protected abstract void CacheAsset(TKey key, TValue value, TOptions options);
}
