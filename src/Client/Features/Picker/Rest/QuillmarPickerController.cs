using Kestrune.Client.Features.RestEdition;

namespace Kestrune.Client.Features.Picker;

/// <summary>The picker in a host of its own, which shows the lounge, delivers goods and has the messages.</summary>
public sealed class QuillmarPickerController : PickerControllerBase
{
    private const string InsufficientPickers = "31";

    private readonly GameAdapter _host;
    private readonly QuillmarRemoteAssetManager _remoteAssetManager;

    private QuillmarPopupAddMode _popupAddMode = QuillmarPopupAddMode.AddToQueueEnd;
    private IQuillmarPopupRef? _popupRef;

    /// <param name="host">What runs the picker.</param>
    /// <param name="restClientHost">The address of its commands over HTTP; without one they go through the host's connection.</param>
    public QuillmarPickerController(GameAdapter host, string? restClientHost = null)
    {
        _host = host;
        _remoteAssetManager = new(host.GetCdnBasePath() ?? "");
        if (restClientHost != null)
        {
            comms = new PickerRestComms(restClientHost, this);
            return;
        }
        comms = new PickerSocketComms(this);
        AnswerServer();
    }

    public override bool ValidatePurchasePickersButton => _host.HasEvent(InsufficientPickers);

    public void OpenPickerPopup(QuillmarPopupAddMode mode)
    {
        _popupAddMode = mode;
        OpenPopup();
    }

    protected override IBaseFeature CreateBaseFeature() => new QuillmarPickerFeature(_host, this);

    protected override void OfferPickers() => _host.TriggerIMSEvent(InsufficientPickers, deleteAfterTriggering: false);

    protected internal override void Send(string code, params object?[] values) =>
        _host.SendMessage(QuillmarMessages.Create(code, values));

    protected override void Register(Command command) => _host.RegisterCommand(command.Code, command);

    /// <summary>What the host's content server doesn't have looks as usual.</summary>
    protected override IPromise<FeatureSkin> LoadAssets(string address) =>
        _remoteAssetManager
            .LoadFeatureSkin(assetPaths?.loungePath ?? "")
            .Then(found => found ?? FeatureSkin.Find(BgAssetsCollection.shipped, name)!);

    protected override void SetLoading(bool isLoading)
    {
        if (isLoading)
            _host.ShowLoading(null);
        else
            _host.CloseLoading();
    }

    protected override void Present(BgFeaturePopupBase lounge, bool show, bool fifo) =>
        _host.ShowOverlay(lounge.Node, _popupAddMode).Then(shown => _popupRef = shown).DoneQuietly();

    protected override void Dismiss(BgFeaturePopupBase lounge)
    {
        _popupRef?.Close();
        _popupRef = null;
        OnLoungeLeft();
    }

    private sealed class QuillmarPickerFeature(GameAdapter host, QuillmarPickerController picker)
        : QuillmarBaseFeature(host, host, host, host)
    {
        protected override FeatureSkin FeatureSkin => picker.skin ?? new();
    }
}
