namespace Kestrune.Client.UI;

/// <summary>Frees what no view uses any more. It is slow, so one run serves all views that end meanwhile.</summary>
public sealed class UnusedAssets
{
    /// <summary>Seconds before memory is handed back to the system again; the next view may need it.</summary>
    private const double Patience = 60;

    private bool _pendingClean;
    private double _handedBackAt;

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
            HandBack();
        });
    }

    private void HandBack()
    {
        var now = Scene.Current.Clock.RealTime;
        if (now < _handedBackAt + Patience)
            return;
        _handedBackAt = now;
        Task.Run(NativeMemory.GiveBack);
    }
}
