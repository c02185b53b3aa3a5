namespace Kestrune.Client.Messaging;

/// <summary>Shows the picture of a message, and its offers in the template that the message asks for.</summary>
public sealed class PromotionPopup : BgPopupBase, IMessagePopup
{
    private const string NoThanks = "L";
    private const string NoWayOut = "W";

    /// <summary>The name of the template for gifts.</summary>
    private const string Bonus = "BO";

    private const float LeastWidth = 600;

    /// <summary>The width that each column of offers adds to the popup.</summary>
    private const float CardWidth = 304;

    /// <summary>The width that the frame around the offers adds to the popup.</summary>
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

    /// <summary>
    /// The templates for messages with one offer, with two, and so on. Messages with more offers than that aren't shown.
    /// </summary>
    private static IEnumerable<TemplateGroup> Templates =>
        Enumerable.Range(1, TemplateGroup.Most).Select(offers => new TemplateGroup(offers));

    /// <summary>Creates the popup. Rejected when the message's template or picture can't be loaded.</summary>
    public static async IPromise<BgPopupBase> CreateAsync(IMSInteractionZone iZone)
    {
        iZone.LoadingStartTime = Now.Local;
        PromotionViews.Validate(iZone);
        var group = iZone.TemplateId == Bonus ? 0 : iZone.Content.Count - 1;
        var template = await GetTemplateAsset(group, iZone.TemplateId).ToPromise();
        var picture = await iZone.LoadIMSSprite();
        var popup = Bg.assets.templates.promotionPopup.Instantiate<PromotionPopup>();
        popup.iZone = iZone;
        popup._bgImage.Sprite = picture;
        popup._template = template.Instantiate<PromotionTemplateBase>(popup._container);
        popup.onSeen += () => TrackingImpressionsController.instance.FireImpressionTracking(iZone);
        return popup;
    }

    /// <summary>Finds a template by its name.</summary>
    /// <param name="groupType">The index of the group: one less than the number of offers, and 0 for gifts.</param>
    /// <param name="name">The name that messages use for the template.</param>
    public static Result<SceneObjectRef> GetTemplateAsset(int groupType, string name) =>
        Templates
            .ElementAtOrDefault(groupType)
            ?.templateObjectRefs.FirstOrDefault(template => ResolveTemplateAssetName(template) == name)
            is { } found
            ? found
            : new FileNotFoundException($"no template asset with group:{groupType} name:{name}");

    /// <summary>Leaves the popup like a click on its link or close button, whichever the message has.</summary>
    public override void OnBackButtonClick()
    {
        if (_noThanks.Node.Active)
            _noThanks.Click();
        else
            base.OnBackButtonClick();
    }

    protected override void Init()
    {
        base.Init();
        var columns = new TemplateGroup(iZone.Content.Count).columns;
        Node.Size = new(Math.Max(LeastWidth, columns * CardWidth + Frame), Node.Height);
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

    private static string ResolveTemplateAssetName(SceneObjectRef template) =>
        Path.GetFileNameWithoutExtension(template.path);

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

    /// <summary>The templates for messages with a certain number of offers.</summary>
    public sealed record TemplateGroup(int offers)
    {
        /// <summary>The largest number of offers for which there are templates.</summary>
        public const int Most = 6;

        /// <summary>The largest number of offers that fit side by side.</summary>
        private const int MostInRow = 3;

        /// <summary>How many offers stand side by side. More than three stand in two rows.</summary>
        public int columns => offers <= MostInRow ? offers : (offers + 1) / 2;

        /// <summary>The views in the folder for this number of offers, but not in the folders below it.</summary>
        public IEnumerable<SceneObjectRef> templateObjectRefs =>
            BgAssetsCollection
                .shipped.Views.Where(view => view[..(view.LastIndexOf('/') + 1)] == folder)
                .Select(view => new SceneObjectRef(view));

        private string folder => offers <= MostInRow ? "promotions/" : "promotions/many/";
    }
}
