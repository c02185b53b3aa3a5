namespace Kestrune.Client.UI;

/// <summary>
/// Frees the images that haven't been drawn for long. As that is slow, there is one run for all views that end in the same
/// frame.
/// </summary>
public sealed class UnusedAssets
{
    private bool _pendingClean;

    public static UnusedAssets Current => Scene.Current.Single(() => new UnusedAssets());

    /// <summary>Whether a run also collects memory that nothing refers to any more.</summary>
    public bool Collect { get; set; } = true;

    /// <summary>The number of times that images have been freed so far.</summary>
    public int runs { get; private set; }

    public void Unload()
    {
        if (_pendingClean)
            return;
        _pendingClean = true;
        FrameHooks.OnEnterFrame(() =>
        {
            _pendingClean = false;
            runs++;
            ImageStore.Shared.Tidy();
            if (Collect)
                GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
        });
    }
}
