namespace Kestrune.Client.Messaging;

/// <summary>Shows the picture of a message, and its offers in the template that the message asks for.</summary>
public sealed class PromotionPopup : BgPopupBase, IMessagePopup
{
    private const string NoThanks = "L";
    private const string NoWayOut = "W";

    private const float LeastWidth = 600;

    /// <summary>The width that each offer's card adds to the popup.</summary>
    private const float CardWidth = 304;

    /// <summary>The width that the frame around the cards adds to the popup.</summary>
    private const float Frame = 96;

    /// <summary>The actions of messages whose templates have a countdown of their own.</summary>
    private static readonly int[] TimedByTemplate =
    [
        BgIMSConsts.ACTION_CLAIM_DYNAMIC_BONUS,
        BgIMSConsts.ACTION_IMS_EXCHANGE,
    ];

    [FromView]
    private readonly Picture _bgImage = null!;

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _noThanks = null!;

    [FromView]
    private readonly TextField _timerT = null!,
        _timerC = null!,
        _timerB = null!;

    private PromotionTemplateBase? _template;
    private Timer? _timer;

    public PromotionPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public IMSInteractionZone iZone { get; private set; } = new();

    /// <summary>Creates the popup. Rejected when the message's template or picture can't be loaded.</summary>
    public static async IPromise<BgPopupBase> CreateAsync(IMSInteractionZone iZone)
    {
        iZone.LoadingStartTime = Now.Local;
        var template = PromotionViews.FindTemplate(iZone);
        var picture = await iZone.LoadIMSSprite();
        var popup = Bg.assets.templates.promotionPopup.Instantiate<PromotionPopup>();
        popup.iZone = iZone;
        popup._bgImage.Sprite = picture;
        popup._template = template.Create<PromotionTemplateBase>(popup._container);
        TrackingImpressionsController.instance.FireImpressionTracking(iZone);
        return popup;
    }

    protected override void Init()
    {
        base.Init();
        Node.Size = new(Math.Max(LeastWidth, iZone.Content.Count * CardWidth + Frame), Node.Height);
        _template?.Init(iZone);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _noThanks.Node.Active = iZone.CloseBtnType == NoThanks;
        closeButton?.Node.Active = iZone.CloseBtnType is not (NoThanks or NoWayOut);
        listeners.Add(_noThanks.OnClick, OnCloseClick);
        SetupTimer();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _timer);
    }

    private void SetupTimer()
    {
        var action = iZone.ActionAt(0)?.Id ?? 0;
        if (Bg.C.ims.IsBuyAction(action) || TimedByTemplate.Contains(action))
            return;
        var text = iZone.ViewLimit?.Position switch
        {
            "T" => _timerT,
            "C" => _timerC,
            "B" => _timerB,
            _ => null,
        };
        if (text == null)
            return;
        _timer = Countdown.Start(iZone, text, text.ShowTimeUp);
        text.Node.Parent!.Active = _timer != null;
    }
}
