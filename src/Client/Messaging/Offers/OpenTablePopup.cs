namespace Kestrune.Client.Messaging;

/// <summary>Shows the picture of a message and the tables to which it leads, in the layout that the message asks for.</summary>
public sealed class OpenTablePopup : BgPopupBase, IMessagePopup
{
    private const float LeastWidth = 640;

    /// <summary>The width that each table adds to the popup.</summary>
    private const float TableWidth = 312;

    /// <summary>The width that the frame around the tables adds to the popup.</summary>
    private const float Frame = 124;

    [FromView]
    private readonly Picture _bgImage = null!;

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly TextField _title = null!;

    private OpenTableTemplateView _template = null!;
    private List<int> _tableIds = [];

    public OpenTablePopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = NO_TRANSITION;
    }

    public IMSInteractionZone iZone { get; private set; } = new();

    /// <summary>
    /// Creates the popup. Rejected when the message's template or picture can't be loaded, or the server can't be asked
    /// for the tables.
    /// </summary>
    public static async IPromise<BgPopupBase> CreateAsync(IMSInteractionZone iZone)
    {
        iZone.LoadingStartTime = Now.Local;
        var template = PromotionViews.FindTemplate(iZone);
        var ids = iZone.TableIds;
        await Bg.C.tables.ResquestTablesAsync(ids);
        var picture = await iZone.LoadIMSSprite();
        var popup = Bg.assets.templates.openTablePopup.Instantiate<OpenTablePopup>();
        (popup.iZone, popup._bgImage.Sprite, popup._tableIds) = (iZone, picture, ids);
        popup._template = template.Create<OpenTableTemplateView>(popup._container);
        popup.onSeen += () => TrackingImpressionsController.instance.FireImpressionTracking(iZone);
        return popup;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        Node.Width = Math.Max(LeastWidth, _tableIds.Count * TableWidth + Frame);
        if (OpenTableTemplateView.RulesOf(_tableIds) is { } rules)
            _title.SetTextMapping($"table variant {rules}");
        _template.Init(_tableIds);
    }
}
