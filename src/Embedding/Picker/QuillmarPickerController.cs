namespace Kestrune.Embedding;

/// <summary>
/// The picker inside another program, its host, which shows the lounge, delivers goods and handles messages to the player.
/// </summary>
public sealed class QuillmarPickerController : PickerControllerBase
{
    private const string InsufficientPickers = "31";

    private const string ALREADY_INITIALIZED_ERROR =
        "The Quillmar Picker controller has already been initialized, and cannot be initialized again.";

    /// <summary>The seconds that a host has to bring the reply to a request.</summary>
    private const float ReplyTimeout = 10;

    /// <summary>The requests through the host's connection that are still without a reply, by their codes.</summary>
    private readonly Dictionary<string, Promise> _requests = [];

    private readonly HostAdapters _host;
    private readonly HostedLounge<PickerContentContainer> _lounge;

    /// <param name="host">The program in which the picker runs.</param>
    /// <param name="restClientHost">
    /// The address of the picker's commands over HTTP; null sends them through the host's connection.
    /// </param>
    public QuillmarPickerController(HostAdapters host, string? restClientHost = null)
    {
        _host = host;
        loungeHost = _lounge = new(host, this);
        if (restClientHost != null)
        {
            comms = new PickerRestComms(restClientHost, this);
            return;
        }
        comms = new PickerSocketComms(this);
        AnswerServer();
    }

    public override bool ValidatePurchasePickersButton => _host.ims.HasEvent(InsufficientPickers);

    /// <summary>Starts the picker; a host calls this once.</summary>
    /// <inheritdoc cref="QuillmarPickerController(HostAdapters, string?)"/>
    public static void Initialize(
        IGeneralGameAdapter generalGameAdapter,
        ICommsGameAdapter commsGameAdapter,
        IGoodsGameAdapter goodsGameAdapter,
        ISoundsGameAdapter soundsGameAdapter,
        IIMSGameAdapter imsGameAdapter,
        IPopupGameAdapter popupGameAdapter,
        IContentContainerGameAdapter contentContainerGameAdapter,
        string? restClientHost = null
    ) =>
        HostAdapters.Initialize<PickerControllerBase>(
            () =>
                new QuillmarPickerController(
                    new(
                        generalGameAdapter,
                        commsGameAdapter,
                        goodsGameAdapter,
                        soundsGameAdapter,
                        imsGameAdapter,
                        popupGameAdapter,
                        contentContainerGameAdapter,
                        ads: null
                    ),
                    restClientHost
                ),
            ALREADY_INITIALIZED_ERROR
        );

    public void OpenPickerPopup(QuillmarPopupAddMode mode) => _lounge.Open(mode);

    /// <summary>Explains the jars at a chosen place among the host's popups.</summary>
    public void CreateInfoPopup(QuillmarPopupAddMode addMode) => _lounge.OpenInfo(addMode);

    protected override void OpenInfo(bool showImmediate) => CreateInfoPopup(QuillmarPopupAddMode.AddToQueueEnd);

    protected override void OfferPickers() =>
        _host.ims.TriggerIMSEvent(InsufficientPickers, deleteAfterTriggering: false);

    protected internal override IPromise Send(string code, params object?[] values)
    {
        if (!_requests.TryGetValue(code, out var answer))
        {
            _requests[code] = answer = new();
            answer.Done(() => { }, error => OnUnanswered(code, error));
            Timer.Delay(ReplyTimeout, () => GiveUp(code, answer));
        }
        Send(QuillmarMessages.Create(code, values));
        return answer;
    }

    protected internal override void Send(MMessage message) => _host.comms.SendMessage(message);

    protected override void Register(Command command) =>
        _host.comms.RegisterCommand(command.Code, new HostedAnswer(command, OnAnswered));

    private void OnAnswered(string code)
    {
        if (_requests.Remove(code, out var answer))
            answer.Resolve();
    }

    private void GiveUp(string code, Promise answer)
    {
        if (_requests.GetValueOrDefault(code) != answer)
            return;
        _requests.Remove(code);
        answer.Reject(new RejectedException("the host has brought no answer"));
    }

    /// <summary>Shows the player the error itself with its code, and not only that something failed.</summary>
    protected internal override void ShowErrorMessage(string code, string error) =>
        ShowErrorMessage($"Code:{code},error:{error}");
}
