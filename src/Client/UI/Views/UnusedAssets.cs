namespace Kestrune.Client.UI;

/// <summary>Frees what no view uses any more. It is slow, so one run serves all views that end meanwhile.</summary>
public sealed class UnusedAssets
{
    private bool _pendingClean;

    public static UnusedAssets Current => Scene.Current.Single(() => new UnusedAssets());

    /// <summary>Whether it also looks for memory that nothing refers to any more.</summary>
    public bool Collect { get; set; } = true;

    /// <summary>How often it ran.</summary>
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
