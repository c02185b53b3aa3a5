namespace Kestrune.Client.Game;

/// <summary>Offers a package of coins beside the result of a game, to a player who can't pay for another game.</summary>
public sealed class SummaryPersonalBanner : BgViewBehaviour
{
    /// <summary>The seconds for which the banner can't be clicked again.</summary>
    private const float ClickPause = 2;

    [FromView]
    private readonly Button _bannerButton = null!;

    [FromView]
    private readonly MultiImage _bg = null!;

    [FromView]
    private readonly TextField _getTxt = null!,
        _coinsTxt = null!,
        _forTxt = null!,
        _costText = null!;

    private CashierItem _package = null!;
    private IMSInteractionZone? _zone;
    private Timer? _end;

    /// <summary>The kinds of package, by which the banner's picture is chosen.</summary>
    public enum BannerType
    {
        /// <summary>A package with more than coins.</summary>
        SPECIAL_OFFER = 1,
        INSUFFICIANT = 2,
    }

    public BannerType type { get; private set; }

    /// <param name="package">A package of the store, or one that the message service sells.</param>
    /// <param name="parent">The place of the banner.</param>
    /// <param name="zone">The message that sells the package; null for a package of the store.</param>
    public static SummaryPersonalBanner Create(CashierItem package, Node parent, IMSInteractionZone? zone = null)
    {
        var banner = Bg.assets.templates.summaryPersonalBanner.Instantiate<SummaryPersonalBanner>(parent);
        (banner._package, banner._zone) = (package, zone);
        banner.type = package.GoodsList.HasGoodsOtherThanCoins() ? BannerType.SPECIAL_OFFER : BannerType.INSUFFICIANT;
        banner.Show();
        return banner;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_bannerButton.OnClick, Buy);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Timer.Dispose(ref _end);
    }

    private void Show()
    {
        _bg.SetSprite(type == BannerType.SPECIAL_OFFER ? "summary_banner" : "summary_banner_insufficiant");
        _getTxt.SetTextMapping("summary_banner_get");
        _coinsTxt.text = Currency.Long(_package.GoodsList.GetGoodsCoinsValue());
        _forTxt.SetTextMapping("summary_banner_for");
        _costText.text = _package.GetPriceText();
        if (_zone != null)
            _end = Countdown.Start(_zone, _ => { }, () => Node.Active = false);
    }

    private void Buy()
    {
        _bannerButton.LockFor(ClickPause);
        if (_zone != null)
            Bg.C.store.BuyPackage(_zone, _package);
        else
            Bg.C.store.BuyPackage(Bg.M.cashier, _package);
    }
}
