using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>Breaks the piggy, for its price.</summary>
public sealed class PiggyBreakButtonView : PiggyLoungeModule
{
    [FromView]
    private readonly Button _btn = null!;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onPurchaseCancelled, () => _btn.Interactable = true);
        Listen(controller.onInteractableChange, value => _btn.Interactable = value);
        _btn.OnClick.Add(Buy);
    }

    protected override void UpdateView()
    {
        _btn.Interactable = controller.isInteractable && controller.balance > 0;
        if (controller.isFree)
            _btn.SetTextMapping("piggy evolution break button free txt");
        else
            _btn.SetTextMapping("piggy break button txt", controller.GetLocalPriceStr());
    }

    private void Buy()
    {
        _btn.Interactable = false;
        controller.Purchase(0);
    }
}

/// <summary>Says what to do here.</summary>
public sealed class PiggyCtaTitle : PiggyLoungeModule
{
    [FromView]
    private readonly Label _title = null!;

    protected override void UpdateView() =>
        services.LocaliseText(_title, controller.isFull ? "piggy max cap reached txt" : "piggy evolution lounge cta");
}

/// <summary>What is in the piggy now: its coins, and the goods that came with them.</summary>
public sealed class PiggyGoodsPreviewView : PiggyLoungeModule
{
    private const double GoodsFlyDuration = 1.5;

    [FromView]
    private readonly Label _coinsTxt = null!;

    [FromView]
    private readonly Node _goodsContainer = null!,
        _sourceDeltaGoodsContainer = null!,
        _hint = null!;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onBoostTimerEnd, UpdateView);
        Listen(controller.onPiggyFillChanged, UpdateView);
        Listen(controller.onProgressionPointReached, goods => services.StartRoutine(Fly(goods)));
    }

    /// <summary>What has just come into it flies to the rest.</summary>
    private IEnumerator Fly(List<QuillmarGoodsList> lists)
    {
        var goods = new QuillmarGoodsList(lists.SelectMany(list => list.Goods));
        services.PlaySound(PiggyEvolutionLounge.SOUND_PIGGY_GOOD_FLY);
        services.PopulateGoods(_sourceDeltaGoodsContainer, goods, eGoodsPrize.tier);
        _sourceDeltaGoodsContainer.Offset = default;
        if (controller.GetGoodsSourcePosition() is { } source)
            _sourceDeltaGoodsContainer.WorldPosition = source;
        yield return _sourceDeltaGoodsContainer
            .Tween()
            .MoveWorld(_goodsContainer.WorldPosition, GoodsFlyDuration, Ease.InOutCubic);
        _sourceDeltaGoodsContainer.DestroyChildren();
    }

    protected override void UpdateView()
    {
        var coins = controller.GetBalanceWithBoost(controller.balance);
        _coinsTxt.Text = Currency.Format(coins, "", CurrencyFormat.LONG);
        var goods = new QuillmarGoodsList(controller.GetPreviewGoods().SelectMany(list => list.Goods));
        _hint.Active = goods.Goods.Count == 0;
        services.PopulateGoods(_goodsContainer, goods, eGoodsPrize.tier);
    }
}

/// <summary>The piggy that comes after this one; after the largest one there is none.</summary>
public sealed class NextPiggyView : PiggyLoungeModule
{
    [FromView]
    private readonly Node _container = null!,
        _piggyImg = null!,
        _highest = null!;

    [FromView]
    private readonly Label _nextNumLevel = null!;

    protected override void UpdateView()
    {
        _container.Active = controller.currentPiggyLevel < controller.maxPiggyLevel;
        _highest.Active = !_container.Active;
        if (_highest.Active)
            return;
        _nextNumLevel.Text = $"{controller.nextPiggyLevel}";
        _piggyImg.DestroyChildren();
        controller.GetPiggyTemplate(controller.nextPiggyLevel)?.Create(_piggyImg);
    }
}

/// <summary>Coins lie around the piggy, the more the fuller it is.</summary>
public sealed class PiggyCoinsDecorations : PiggyLoungeModule
{
    private const int CAP_1 = 30;
    private const int CAP_2 = 75;

    [FromView]
    private readonly Node _imagesState1 = null!,
        _imagesState2 = null!,
        _imagesState3 = null!;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onPiggyFillChanged, UpdateView);
    }

    protected override void UpdateView()
    {
        var full = controller.progression * 100;
        _imagesState1.Active = full < CAP_1;
        _imagesState2.Active = full is >= CAP_1 and < CAP_2;
        _imagesState3.Active = full >= CAP_2;
    }
}

/// <summary>Coins for an advert, which go into the piggy. It is there while there is one, and room for them.</summary>
public sealed class PiggyRewardedAdButtonView : PiggyLoungeModule, IGoodsSource
{
    private const int Coins = 5;
    private const double Gap = 0.2;

    [FromView]
    private readonly Node _videoBtnContainer = null!,
        _coinEndPoint = null!;

    [FromView]
    private readonly Label _toolTipAmountTxt = null!;

    private bool _isFlying;

    /// <summary>What was in the piggy when coins flew last.</summary>
    private long _seen;

    public SKPoint goodsPosition => _videoBtnContainer.WorldCenter;

    protected override void OnModel()
    {
        base.OnModel();
        _seen = controller.balance;
        Listen(controller.onPiggyFillChanged, () => services.StartRoutine(FlyCoins()));
        // Adverts come and go.
        controller.loungeListeners.Add(Bg.M.lobby, nameof(LobbyModel.onShowVideoBtnUpdate), UpdateView);
        controller.loungeListeners.Add(Bg.C.ims.imsHandler, nameof(IMSController.IMSEventDataChanged), UpdateView);
    }

    protected override void UpdateView()
    {
        if (_isFlying)
            return;
        _videoBtnContainer.Active = controller.ValidateRewardedAd();
        if (_videoBtnContainer.Active)
            _toolTipAmountTxt.Text = $"{controller.rewardedAdCoinsAmount}";
    }

    private IEnumerator FlyCoins()
    {
        _isFlying = true;
        services.PlaySound(PiggyEvolutionLounge.SOUND_COINS_FILL);
        var coins = new Flight
        {
            Picture = Bg.assets.content.Sprite("coin"),
            Count = Coins,
            Gap = Gap,
        };
        var prize = new GoodCoins(controller.balance - _seen);
        _seen = controller.balance;
        yield return new PrizeFlight(prize).Send(coins, Node, _videoBtnContainer, _coinEndPoint);
        _isFlying = false;
        UpdateView();
    }
}

/// <summary>What was in the piggy.</summary>
public sealed class PiggyTierPrizeCollection : LoungeModule<BgPiggyEvolutionController>, IGoodsCollection
{
    [FromView]
    private readonly Node _container = null!,
        _goodsContainer = null!;

    public IEnumerator Collect(QuillmarGoodsList goods, OwedGoods owed)
    {
        _container.Active = true;
        services.PopulateGoods(_goodsContainer, goods, eGoodsPrize.tierCollection);
        Run(Node.Get<Animator>()!.PlaySingleState("enter"));
        yield return Wait.Seconds(2);
        yield return owed.Deliver(_goodsContainer, goods);
        _container.Active = false;
    }

    protected override void OnModel() => _container.Active = false;
}
