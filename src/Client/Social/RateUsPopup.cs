using System.Collections;

namespace Kestrune.Client.Social;

/// <summary>
/// Asks the player to rate the game with one to five stars, and pays for the answer. Players who aren't happy can say why;
/// those who give five stars are led to the shop from which they have the game, if there is one.
/// </summary>
public sealed class RateUsPopup : OwingPopup
{
    private const float StarDelay = 0.3f;
    private const int Flickers = 8;
    private const int Happy = 4;
    private const int Delighted = 5;

    [FromView]
    private readonly Node _starsPage = null!,
        _feedbackPage = null!,
        _collectPage = null!,
        _well = null!,
        _goodsContainer = null!;

    [FromView]
    private readonly Button[] _stars = null!;

    [FromView]
    private readonly TextField _feedbackTitle = null!,
        _feedbackSubtitle = null!;

    [FromView]
    private readonly Button _feedbackActionButton = null!,
        _feedbackLeaveButton = null!,
        _collectButton = null!;

    private int _rateStarIndex;
    private bool _isEntitled;
    private QuillmarGoodsList? _goods;

    public RateUsPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static IPromise<RateUsPopup> CreateAsync(Node? parent = null) =>
        Promises.ToPromise(() => Bg.assets.templates.rateUs.Instantiate<RateUsPopup>(parent));

    /// <summary>Closes the popup. On the page that asks what could be better, goes on to the bonus instead.</summary>
    public override void OnCloseClick()
    {
        Bg.ReportEvent(BgTrackedEvent.RateUsClosePressed);
        if (_isEntitled)
            Thank();
        else
            Close();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        for (var i = 0; i < _stars.Length; i++)
        {
            var count = i + 1;
            listeners.Add(_stars[i].OnClick, () => Rate(count));
        }
        listeners.Add(_feedbackLeaveButton.OnClick, OnCloseClick);
        listeners.Add(_feedbackActionButton.OnClick, TellMore);
        listeners.Add(_collectButton.OnClick, () => Run(Collect()));
        if (!isFirstTimeAdded)
            return;
        Show(_starsPage);
        Run(Attract());
    }

    private void Show(Node page)
    {
        foreach (var other in new[] { _starsPage, _feedbackPage, _collectPage })
            other.Active = other == page;
    }

    /// <summary>Fills the stars one by one, and lets the last one flicker, until the player chooses one.</summary>
    private IEnumerator Attract()
    {
        while (_rateStarIndex == 0)
        {
            for (var count = 0; count <= _stars.Length && _rateStarIndex == 0; count++)
            {
                Fill(count);
                yield return Wait.Seconds(StarDelay);
            }
            for (var i = 0; i < Flickers && _rateStarIndex == 0; i++)
            {
                Fill(_stars.Length - (i + 1) % 2);
                yield return Wait.Seconds(StarDelay);
            }
        }
    }

    private void Fill(int count)
    {
        for (var i = 0; i < _stars.Length; i++)
            _stars[i].Node.Descendant("full")!.Active = i < count;
    }

    private void Rate(int stars)
    {
        _rateStarIndex = stars;
        Fill(stars);
        Bg.ReportEvent(BgTrackedEvent.RateUsStarPrresed, $"star pressed: {stars}");
        if (stars >= Happy)
            Thank();
        else
            AskWhy();
    }

    private void AskWhy()
    {
        _isEntitled = true;
        Show(_feedbackPage);
        var text = Bg.M.text;
        _feedbackTitle.text =
            $"{text.GetText("rate us feedback title txt 1")} {text.GetText("rate us feedback title txt 2")}";
        _feedbackSubtitle.SetTextMapping(
            "rate us feedback subtitle collect txt",
            Currency.Long(RateusController.GetRateUsCoinPrize(_rateStarIndex))
        );
    }

    private void TellMore()
    {
        Bg.C.web.OpenSupportPage(WebExternalController.TicketSources.RateUs);
        Thank();
    }

    private void Thank()
    {
        _isEntitled = false;
        Show(_collectPage);
        Bg.C.bonus.SendCollectBonusMessage(
            _rateStarIndex == Delighted
                ? ClaimBonusCommand.BONUS_TYPE_RATE_US_STORE
                : ClaimBonusCommand.BONUS_TYPE_RATE_US_SUPPORT,
            OnPaid
        );
    }

    private void OnPaid(BonusCodeModel bonus)
    {
        _goods = bonus.goods;
        // A popup that a login has closed is destroyed only at the end of the frame, in which the answer may already come.
        if (IsDestroyed || !Node.Active)
        {
            Bg.C.goods.UpdateGoods(_goods);
            return;
        }
        _well.Active = true;
        owed.Add(_goods);
        Bg.C.goods.PopulateGoods(
            _goodsContainer,
            _goods,
            new PromotionGoodsTemplates_OneSizeWithCoins(),
            CurrencyFormat.SHORT_GROUP
        );
    }

    private IEnumerator Collect()
    {
        _collectButton.Interactable = false;
        if (_goods != null)
            yield return owed.Deliver(_goodsContainer, _goods);
        Close();
        if (_rateStarIndex == Delighted)
            Bg.C.rateus.OpenInternalPlatformRateUs();
    }
}
