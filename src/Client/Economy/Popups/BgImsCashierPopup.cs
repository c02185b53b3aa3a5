namespace Kestrune.Client.Economy;

/// <summary>The store page: a card for each package that the server sells just now.</summary>
public sealed class BgImsCashierPopup : BgPopupBase
{
    /// <summary>Players of a range of levels get the same packages.</summary>
    private static readonly (int From, string Range)[] Levels =
    [
        (135, "135+"),
        (105, "105-134"),
        (75, "75-104"),
        (45, "45-74"),
        (20, "20-44"),
        (0, "1-19"),
    ];

    [FromView]
    private readonly TextField _levelsTxt = null!;

    [FromView]
    private readonly Node _offers = null!;

    [FromView]
    private readonly Template _offer = null!;

    private Cashier _cashier = new();

    public BgImsCashierPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <summary>Rejected when the server hasn't told what it sells.</summary>
    public static IPromise<BgImsCashierPopup> CreateAsync(bool showPreloader) =>
        BgViewFactory.CreateAsync<BgImsCashierPopup>(
            Bg.assets.templates.cashierPopup,
            popup => popup.SetCashier(Bg.M.cashier),
            showPreloader
        );

    public static string LevelsOf(int level) => Levels.First(range => level >= range.From).Range;

    public override void OnCloseClick()
    {
        base.OnCloseClick();
        Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_CLOSE_CASHIER);
    }

    protected override void Init()
    {
        base.Init();
        _levelsTxt.SetTextMapping("cashier levels txt", LevelsOf(Bg.M.player.level));
        foreach (var package in _cashier.Cashier_packages)
            _offer.Create<IMSOfferView>(_offers).Init(_cashier, package);
    }

    private void SetCashier(Cashier cashier)
    {
        if (cashier.Cashier_packages.Count == 0)
            throw new InvalidOperationException("PopulateImages there is no data for the cashier");
        _cashier = cashier;
    }
}
