namespace Kestrune.Client.Game;

/// <summary>An offer beside the end of a game: one made for the player or, without one, coins for a price.</summary>
public class SummaryPersonalBanner : BgViewBehaviour
{
    [FromView]
    private readonly Button _bannerButton = null!;

    [FromView]
    private readonly MultiImage _bg = null!;

    [FromView]
    private readonly TextField _getTxt = null!;

    [FromView]
    private readonly TextField _coinsTxt = null!;

    [FromView]
    private readonly TextField _forTxt = null!;

    [FromView]
    private readonly TextField _costText = null!;

    private MarketingMaterial? _marketingMaterial;

    public enum BannerType
    {
        SPECIAL_OFFER = 1,
        INSUFFICIANT = 2,
    }

    public BannerType type { get; private set; }

    public static SummaryPersonalBanner Create(MarketingMaterial? material, Node? parent = null)
    {
        var banner = Bg.assets.templates.summaryPersonalBanner.Instantiate<SummaryPersonalBanner>(parent);
        banner._marketingMaterial = material;
        return banner;
    }

    /// <summary>The offer is over.</summary>
    public void OnExpired() => Node.Active = false;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_bannerButton.OnClick, () => Bg.Report("Banner Clicked"));
        type = _marketingMaterial != null ? BannerType.SPECIAL_OFFER : BannerType.INSUFFICIANT;
        _bg.SetSprite(type == BannerType.SPECIAL_OFFER ? "summary_banner" : "summary_banner_insufficiant");
        if (type == BannerType.SPECIAL_OFFER)
            return;
        _getTxt.SetTextMapping("summary_banner_get");
        _coinsTxt.text = Currency.Format(0L, "", CurrencyFormat.LONG);
        _forTxt.SetTextMapping("summary_banner_for");
        _costText.text = Currency.Format(0L, "USD", CurrencyFormat.LONG);
    }

    /// <summary>What an offer for one player says.</summary>
    public sealed record MarketingMaterial;
}
