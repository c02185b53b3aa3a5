namespace Kestrune.Embedding;

/// <summary>The dice board in a host of its own, which can also do without adverts while there is no server.</summary>
public sealed class QuillmarTestingMonopolyController(HostAdapters host, string imsHost, string restClientHost)
    : QuillmarMonopolyController(host, imsHost, restClientHost)
{
    /// <summary>Starts it in place of the plain one.</summary>
    /// <inheritdoc cref="QuillmarMonopolyController(HostAdapters, string, string)"/>
    public static void Initialize(HostAdapters host, string imsHost, string restClientHost) =>
        HostAdapters.Initialize<BaseMonopolyController>(
            () => new QuillmarTestingMonopolyController(host, imsHost, restClientHost),
            ALREADY_INITIALIZED_ERROR
        );

    public override void WatchPrisonAd()
    {
        if (comms is QuillmarTestingMonopolySocketComms)
            OnPrisonAdWatchComplete();
        else
            base.WatchPrisonAd();
    }
}
