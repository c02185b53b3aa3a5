namespace Kestrune.Client.Messaging;

/// <summary>Base of the layouts in which a popup can show the offers of a message. The message names its layout.</summary>
public abstract class PromotionTemplateBase : BgViewBehaviour
{
    /// <summary>Fills the template with a message. Called once, when the popup has put it into its place.</summary>
    public abstract void Init(IMSInteractionZone iZone);
}

/// <summary>Shows the offers of a message, how long they are valid, and how often they can still be taken.</summary>
public sealed class PromoTemplate : PromotionTemplateBase
{
    [FromView]
    private readonly Node _offers = null!;

    [FromView]
    private readonly Template _offer = null!;

    /// <summary>The countdown, which is hidden when the message has no end.</summary>
    [FromView]
    private readonly Node _timer = null!;

    [FromView]
    private readonly TextField _timerTxt = null!,
        _useLimitText = null!;

    private IMSInteractionZone? _iZone;
    private Timer? _countdown;

    public override void Init(IMSInteractionZone iZone)
    {
        _iZone = iZone;
        _offers.Get<GridLayout>()?.Columns = new PromotionPopup.TemplateGroup(iZone.Content.Count).columns;
        for (var i = 0; i < iZone.Content.Count; i++)
        {
            var offer = IMSModelParser.ParseCashierItem(iZone, i);
            if (Bg.C.ims.IsBuyAction(offer.ActionId) && offer.External_id == "")
                Bg.ReportError($"Cant buy IMSOFFerView: value:{offer.ImsActionValue}");
            _offer.Create<IMSOfferView>(_offers).Init(iZone, offer);
        }
        _useLimitText.Node.Active = iZone.UseLimit is { Max: > 0 };
        if (iZone.UseLimit is { } limit)
            _useLimitText.SetTextMapping("offer available txt", limit.Max - limit.Count, limit.Max);
        CountDown();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        CountDown();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _countdown);
    }

    /// <summary>Starts the countdown, which stops when the view is hidden.</summary>
    private void CountDown()
    {
        if (_iZone == null || _countdown != null)
            return;
        _timer.Active = _iZone.ViewLimit is { Expires: > 0 };
        _countdown = Countdown.Start(_iZone, _timerTxt, End);
        if (IMSController.IsIZoneExpired(_iZone))
            End();
    }

    private void End()
    {
        _timerTxt.ShowTimeUp();
        _useLimitText.Node.Active = false;
        _offers.FindAll<IMSOfferView>().ForEach(offer => offer.UpdateState());
    }
}
