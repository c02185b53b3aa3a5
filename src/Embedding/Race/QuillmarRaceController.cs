namespace Kestrune.Embedding;

/// <summary>
/// Runs the race inside another program, the host. Requests go over HTTP; the host shows the lounge and delivers goods.
/// </summary>
public sealed class QuillmarRaceController : BaseRaceEvolutionController
{
    private const string ALREADY_INITIALIZED_ERROR =
        "The Quillmar Race controller has already been initialized, and cannot be initialized again.";

    private readonly HostAdapters _host;
    private readonly HostedLounge<RaceContentContainer> _lounge;

    /// <param name="host">The program in which the race runs.</param>
    /// <param name="restClientHost">The address of the race's commands.</param>
    public QuillmarRaceController(HostAdapters host, string restClientHost)
    {
        _host = host;
        loungeHost = _lounge = new(host, this);
        QuillmarRestClient.LoginToken = (GameAdapter.Instance ?? host.general).GetLoginToken();
        comms = new RaceRestComms(restClientHost, this);
    }

    /// <summary>Starts the race; a host calls this once.</summary>
    /// <inheritdoc cref="QuillmarRaceController(HostAdapters, string)"/>
    public static void Initialize(HostAdapters host, string restClientHost) =>
        HostAdapters.Initialize<BaseRaceEvolutionController>(
            () => new QuillmarRaceController(host, restClientHost),
            ALREADY_INITIALIZED_ERROR
        );

    protected override void OpenInfo(bool showImmediate) =>
        _lounge.OpenInfo(QuillmarPopupAddMode.ShowImmediatelyOverCurrent);

    protected override void TriggerIms(int trigger) =>
        _host.ims.TriggerIMSEvent($"{trigger}", deleteAfterTriggering: true);
}
