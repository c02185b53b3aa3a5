namespace Kestrune.Client.Messaging;

/// <summary>The picture of a message, which does what the message says when it is clicked.</summary>
public sealed class IMSActionPopup : BgPopupBase, IMessagePopup
{
    /// <summary>Nobody waits longer for an action to end.</summary>
    private const float ActionTimeout = 8;

    [FromView]
    private readonly Picture _bgImage = null!;

    [FromView]
    private readonly Button _button = null!;

    [FromView]
    private readonly TextField _caption = null!;

    public IMSActionPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public IMSInteractionZone iZone { get; private set; } = new();

    /// <summary>Rejected when the action can't be offered now, or without a picture.</summary>
    public static async IPromise<BgPopupBase> CreateAsync(IMSInteractionZone iZone)
    {
        await Bg.C.ims.imsHandler.ValidateAction(iZone, 0);
        var picture = await iZone.LoadIMSSprite();
        var popup = Bg.assets.templates.imsActionPopup.Instantiate<IMSActionPopup>();
        (popup.iZone, popup._bgImage.Sprite) = (iZone, picture);
        if (iZone.DynamicContent?.Placeholders.Text("txt") is { Length: > 0 } key)
            popup._caption.SetTextMapping(key);
        TrackingImpressionsController.instance.FireImpressionTracking(iZone);
        return popup;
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
