/*
 * Fills in the hooks of the base controller with a host adapter and a hosted lounge. Messages,
 * command registration and the offer of pickers go to the host; loading, presenting and dismissing
 * go to the lounge. The constructor picks the transport once, and the rest of the class doesn't
 * depend on that choice.
 */
using Kestrune.Client.Features.RestEdition;

namespace Kestrune.Client.Features.Picker;

/// <summary>The picker in a host of its own, which shows the lounge, delivers goods and has the messages.</summary>
public sealed class QuillmarPickerController : PickerControllerBase
{
    private const string InsufficientPickers = "31";

    private readonly GameAdapter _host;
    private readonly HostedLounge _lounge;

    /// <param name="host">What runs the picker.</param>
    /// <param name="restClientHost">The address of its commands over HTTP; without one they go through the host's connection.</param>
    public QuillmarPickerController(GameAdapter host, string? restClientHost = null)
    {
        (_host, _lounge) = (host, new(host, imsHost: "", this));
        if (restClientHost != null)
        {
            comms = new PickerRestComms(restClientHost, this);
            return;
        }
        // Reached only without an HTTP address; AnswerServer belongs to this transport, and the
        // return above skips it.
        comms = new PickerSocketComms(this);
        AnswerServer();
    }

    /// <summary>
    /// Tests for the same event that OfferPickers triggers, so both must keep using one id.
    /// </summary>
    public override bool ValidatePurchasePickersButton => _host.HasEvent(InsufficientPickers);

    public void OpenPickerPopup(QuillmarPopupAddMode mode)
    {
        // Set before opening, because Present hands over the lounge without a mode.
        _lounge.popupAddMode = mode;
        OpenPopup();
    }

    public override void OpenInfo() => _lounge.OpenInfo();

    protected override IBaseFeature CreateBaseFeature() => _lounge.CreateServices();

    protected override void OfferPickers() => _host.TriggerIMSEvent(InsufficientPickers, deleteAfterTriggering: false);

    protected internal override void Send(string code, params object?[] values) =>
        _host.SendMessage(QuillmarMessages.Create(code, values));

    protected override void Register(Command command) => _host.RegisterCommand(command.Code, command);

    /// <summary>
    /// The address passed in isn't used: the skin comes from loungePath, or null if there are no
    /// asset paths.
    /// </summary>
    protected override IPromise<FeatureSkin> LoadAssets(string address) => _lounge.LoadSkin(assetPaths?.loungePath);

    protected override void SetLoading(bool isLoading) => _lounge.SetLoading(isLoading);

    protected override void Present(BgFeaturePopupBase lounge, bool show, bool fifo) => _lounge.Present(lounge);

    protected override void Dismiss(BgFeaturePopupBase lounge)
    {
        _lounge.Dismiss();
        OnLoungeLeft();
    }
}
