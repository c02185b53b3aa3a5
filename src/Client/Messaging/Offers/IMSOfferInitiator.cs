namespace Kestrune.Client.Messaging;

/// <summary>
/// Shows a message's offer on a card, which can stand in any view. The card is hidden while there is no message for its
/// place.
/// </summary>
public sealed class IMSOfferInitiator : BgViewBehaviour
{
    [FromView(Optional = true)]
    private readonly Picture? _bgImage = null;

    [FromView(Optional = true)]
    private readonly Node? _timer = null;

    [FromView(Optional = true)]
    private readonly TextField? _timerTxt = null;

    private IMSInteractionZone? _iZone;

    /// <summary>The message's own view, shown in place of the card; null while there is none.</summary>
    private Node? _ownView;

    /// <summary>The parts of the card that are hidden behind the message's own view.</summary>
    private Node[] _hidden = [];

    private Timer? _countdown;

    /// <summary>Raised when there is no message for the card, or no longer one.</summary>
    public Signal onHidden { get; } = new();

    /// <summary>The place whose message the card shows.</summary>
    public string iZoneKey { get; set; } = "L4";

    protected override void Init()
    {
        base.Init();
        Bg.C.ims.imsHandler.IMSEventDataChanged += Refresh;
        Refresh();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // The card's message may have ended while another popup was in front.
        Refresh();
        CountDown();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _countdown);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Bg.C.ims.imsHandler.IMSEventDataChanged -= Refresh;
    }

    /// <summary>Shows the first message for the card's place, or hides the card when there is none.</summary>
    private void Refresh()
    {
        var iZone = Bg.C.ims.imsHandler.InteractionZones.FirstOrDefault(zone =>
            zone.Location == iZoneKey && zone.Content.Count > 0 && !IMSController.IsIZoneExpired(zone)
        );
        if (iZone == null)
        {
            Hide();
            return;
        }
        if (_iZone?.Id == iZone.Id)
            return;
        Timer.Dispose(ref _countdown);
        _iZone = iZone;
        Node.Active = true;
        RemoveOwnView();
        var offer = IMSModelParser.ParseCashierItem(iZone, iZone.Content.Count - 1);
        if (iZone.IsAssetBundle)
            ShowOwnView(iZone, offer);
        else
            Show(iZone, offer);
    }

    private void Show(IMSInteractionZone iZone, CashierItem offer)
    {
        Node.Get<IMSOfferView>()!.Init(iZone, offer);
        CountDown();
        if (_bgImage != null)
            iZone
                .LoadIMSSprite()
                .Done(
                    picture =>
                    {
                        if (_iZone == iZone)
                            _bgImage.Sprite = picture;
                    },
                    error => Bg.ReportError($"{nameof(IMSOfferInitiator)} {iZone}: {error.Message}")
                );
    }

    private void CountDown()
    {
        if (_iZone == null || _timerTxt == null || _countdown != null)
            return;
        _countdown = Countdown.Start(_iZone, _timerTxt, Hide);
        _timer?.Active = _countdown != null && !_iZone.IsAssetBundle;
    }

    private void Hide()
    {
        _iZone = null;
        Node.Active = false;
        onHidden.Raise();
    }

    private void RemoveOwnView()
    {
        _ownView?.Destroy();
        _ownView = null;
        foreach (var part in _hidden)
            part.Active = true;
        _hidden = [];
    }

    /// <summary>Loads the view that the message brings, and shows it in place of the card.</summary>
    private void ShowOwnView(IMSInteractionZone iZone, CashierItem offer)
    {
        _hidden = [.. Node.Children.Where(part => part.Active)];
        foreach (var part in _hidden)
            part.Active = false;
        PromotionViews
            .Load(iZone)
            .Done(
                found =>
                {
                    if (IsDestroyed || _iZone != iZone)
                        return;
                    _ownView = found.View.Create(Node);
                    var references = new PromoViewReferences(_ownView);
                    if (references.offers is [var card, ..])
                        ViewReferencesTools.SetupOffer(iZone, card, offer, offer.Index, new BgBonanzaAdapter());
                },
                error => Bg.ReportError($"{nameof(IMSOfferInitiator)} {iZone}: {error.Message}")
            );
    }
}
