namespace Kestrune.Client.Messaging;

/// <summary>Shows the picture of a message. A click on it carries out the message's action.</summary>
public sealed class IMSActionPopup : BgPopupBase, IMessagePopup
{
    /// <summary>The most seconds for which the popup waits until the action has ended.</summary>
    private const float ActionTimeout = 8;

    [FromView]
    private readonly Picture _bgImage = null!;

    [FromView]
    private readonly Button _button = null!;

    [FromView]
    private readonly TextField _caption = null!;

    /// <summary>The node for the message's template, behind the picture.</summary>
    [FromView(Optional = true)]
    private readonly Node? _container = null;

    private PromotionTemplateBase? _template;

    public IMSActionPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public IMSInteractionZone iZone { get; private set; } = new();

    /// <summary>Makes the popup. Rejected when the message's action can't be offered now, or its picture is missing.</summary>
    public static IPromise<BgPopupBase> CreateAsync(IMSInteractionZone iZone) => CreateAsync(iZone, hasTemplate: false);

    /// <summary>
    /// Makes the popup with the message's template behind the picture. Rejected when the message's action can't be offered now,
    /// or its picture or template is missing.
    /// </summary>
    public static IPromise<BgPopupBase> CreateWithTemplateAsync(IMSInteractionZone iZone) =>
        CreateAsync(iZone, hasTemplate: true);

    private static async IPromise<BgPopupBase> CreateAsync(IMSInteractionZone iZone, bool hasTemplate)
    {
        var template = hasTemplate ? PromotionViews.FindTemplate(iZone) : null;
        await Bg.C.ims.imsHandler.ValidateAction(iZone, 0);
        var picture = await iZone.LoadIMSSprite();
        var templates = Bg.assets.templates;
        var view = hasTemplate ? templates.imsActionWithTemplate : templates.imsActionPopup;
        var popup = view.Instantiate<IMSActionPopup>();
        popup._template = template?.Create<PromotionTemplateBase>(popup._container!);
        (popup.iZone, popup._bgImage.Sprite) = (iZone, picture);
        if (iZone.DynamicContent?.Placeholders.Text("txt") is { Length: > 0 } key)
            popup._caption.SetTextMapping(key);
        popup.onSeen += () => TrackingImpressionsController.instance.FireImpressionTracking(iZone);
        return popup;
    }

    protected override void Init()
    {
        base.Init();
        if (_template == null)
            return;
        _template.Init(iZone);
        if (_template.Node.Descendant("offers") is { } offers)
            _button.Node.MoveTo(offers);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _button.Interactable = false;
        listeners.AddOnce(_button.OnClick, Execute);
    }

    protected override void OnEnterAnimationComplete()
    {
        base.OnEnterAnimationComplete();
        _button.Interactable = true;
    }

    private void Execute()
    {
        _button.Interactable = false;
        Promise
            .Race(Bg.C.ims.imsHandler.ExecuteActionAsync(iZone, 0), Promise.Delay(ActionTimeout))
            .Done(() =>
            {
                if (!IsDestroyed)
                    Close();
            });
    }
}
