namespace Kestrune.Embedding;

/// <summary>The race in a host of its own: requests go over HTTP, and the host shows the lounge and delivers goods.</summary>
public sealed class QuillmarRaceController : BaseRaceEvolutionController
{
    private const string ALREADY_INITIALIZED_ERROR =
        "The Quillmar Race controller has already been initialized, and cannot be initialized again.";

    private readonly HostAdapters _host;
    private readonly HostedLounge<RaceContentContainer> _lounge;

    /// <param name="host">What runs the race.</param>
    /// <param name="restClientHost">The address of its commands.</param>
    public QuillmarRaceController(HostAdapters host, string restClientHost)
    {
        _host = host;
        loungeHost = _lounge = new(host, this);
        QuillmarRestClient.LoginToken = (GameAdapter.Instance ?? host.general).GetLoginToken();
        comms = new RaceRestComms(restClientHost, this);
    }

    /// <summary>Starts the race; a host does that once.</summary>
    /// <inheritdoc cref="QuillmarRaceController(HostAdapters, string)"/>
    public static void Initialize(HostAdapters host, string restClientHost) =>
        HostAdapters.Initialize<BaseRaceEvolutionController>(
            () => new QuillmarRaceController(host, restClientHost),
            ALREADY_INITIALIZED_ERROR
        );

    public override void OpenInfo() => _lounge.OpenInfo(QuillmarPopupAddMode.ShowImmediatelyOverCurrent);

    protected override void TriggerIms(int trigger) =>
        _host.ims.TriggerIMSEvent($"{trigger}", deleteAfterTriggering: true);
}
