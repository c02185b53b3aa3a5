namespace Kestrune.Embedding;

/// <summary>The dice board in a host of its own, which can also do without adverts while there is no server.</summary>
public sealed class QuillmarTestingMonopolyController(HostAdapters host, string imsHost, string restClientHost)
    : QuillmarMonopolyController(host, imsHost, restClientHost)
{
    public override void WatchPrisonAd()
    {
        if (comms is QuillmarTestingMonopolySocketComms)
            OnPrisonAdWatchComplete();
        else
            base.WatchPrisonAd();
    }
}
