namespace Kestrune.Client.Messaging;

/// <summary>A message that leads to special tables.</summary>
public sealed class OpenTablePopup : BgPopupBase
{
    [FromView]
    private readonly Picture _bgImage = null!;

    [FromView]
    private readonly OpenTableTemplateView _template = null!;

    private List<int> _tableIds = [];

    public OpenTablePopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = NO_TRANSITION;
    }

    /// <summary>Rejected when the tables or the picture can't be had.</summary>
    public static async IPromise<BgPopupBase> CreateAsync(IMSInteractionZone iZone)
    {
        iZone.LoadingStartTime = Now.Local;
        var ids = iZone.TableIds;
        await Bg.C.tables.ResquestTablesAsync(ids);
        var picture = await iZone.LoadIMSSprite();
        var popup = Bg.assets.templates.openTablePopup.Instantiate<OpenTablePopup>();
        (popup._bgImage.Sprite, popup._tableIds) = (picture, ids);
        TrackingImpressionsController.instance.FireImpressionTracking(iZone);
        return popup;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _template.Init(_tableIds);
    }
}
