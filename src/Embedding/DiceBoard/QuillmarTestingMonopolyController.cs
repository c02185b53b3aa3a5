namespace Kestrune.Embedding;

/// <summary>
/// The dice board for tests inside a host. While a tester makes up the server's replies, the player gets out of prison without
/// watching the advert.
/// </summary>
public sealed class QuillmarTestingMonopolyController(HostAdapters host, string imsHost, string restClientHost)
    : QuillmarMonopolyController(host, imsHost, restClientHost)
{
    /// <summary>Starts this dice board in place of the usual <see cref="QuillmarMonopolyController"/>.</summary>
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
