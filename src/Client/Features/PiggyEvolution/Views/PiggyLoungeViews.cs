using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>
/// The buttons with which the player leaves the lounge to play on, or breaks the piggy bank. Before it is full, the player is
/// asked first.
/// </summary>
public sealed class PiggyBreakButtonView : PiggyLoungeModule
{
    [FromView]
    private readonly Node _filling = null!,
        _filled = null!;

    [FromView]
    private readonly Button _btn = null!,
        _play = null!,
        _breakFull = null!,
        _playQuiet = null!;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onPurchaseCancelled, () => SetUsable(true));
        Listen(controller.onInteractableChange, SetUsable);
        Listen(controller.onPiggyFillChanged, UpdateView);
        _btn.OnClick.Add(() => controller.GetSubView<PiggyAskView>()?.Ask(Buy));
        _breakFull.OnClick.Add(Buy);
        _play.OnClick.Add(controller.PlayOn);
        _playQuiet.OnClick.Add(controller.PlayOn);
    }

    protected override void UpdateView()
    {
        (_filling.Active, _filled.Active) = (!controller.isFull, controller.isFull);
        SetUsable(controller.isInteractable && controller.balance > 0);
        if (controller.isFree)
        {
            _btn.SetTextMapping("piggy evolution break now");
            _breakFull.SetTextMapping("piggy evolution break button free txt");
            return;
        }
        _btn.SetTextMapping("piggy evolution break now for", controller.GetLocalPriceStr());
        _breakFull.SetTextMapping("piggy break button txt", controller.GetLocalPriceStr());
    }

    private void SetUsable(bool value) => _btn.Interactable = _breakFull.Interactable = value;

    private void Buy()
    {
        SetUsable(false);
        controller.Purchase(0);
    }
}

/// <summary>Tells the player how the piggy bank fills, or that it is full.</summary>
public sealed class PiggyCtaTitle : PiggyLoungeModule
{
    private const float Narrow = 536,
        Wide = 700,
        Top = 32,
        Height = 44;

    [FromView]
    private readonly Label _title = null!;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onPiggyFillChanged, UpdateView);
    }

    protected override void UpdateView()
    {
        // The views of the boost and the rush stand on both sides of the title.
        var room = controller.isBoostActive || controller.isRushActive ? Narrow : Wide;
        _title.Node.At((Node.Width - room) / 2, Top, room, Height);
        services.LocaliseText(_title, controller.isFull ? "piggy max cap reached txt" : "piggy evolution lounge cta");
    }
}

/// <summary>Shows the coins in the piggy bank without those of a boost and, until it is full, its goods.</summary>
public sealed class PiggyGoodsPreviewView : PiggyLoungeModule
{
    private const double GoodsFlyDuration = 1.5;

    private const float CoinsUp = -14,
        Smaller = 0.76f;

    [FromView]
    private readonly Label _coinsTxt = null!;

    [FromView]
    private readonly Node _goodsContainer = null!,
        _sourceDeltaGoodsContainer = null!,
        _coins = null!;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onBoostTimerEnd, UpdateView);
        Listen(controller.onPiggyFillChanged, UpdateView);
        Listen(controller.onProgressionPointReached, goods => services.StartRoutine(Fly(goods)));
    }

    /// <summary>Lets goods that the piggy bank gains fly to those that it already holds.</summary>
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
        _coinsTxt.WriteSum(controller.balance);
        var goods = controller.GetPreviewGoods();
        // With goods below them the coins get less room.
        var isAlone = goods.Goods.Count == 0 || controller.isFull;
        _coins.Offset = isAlone ? default : new(0, CoinsUp);
        _coins.Scale = isAlone ? new(1, 1) : new(Smaller, Smaller);
        // The goods of a full piggy bank are shown by PiggyFullView.
        _goodsContainer.Active = !isAlone;
        Bg.C.goods.PopulateGoods(_goodsContainer, goods, new PickerMinijackpotGoodsTemplates());
    }
}

/// <summary>Shows what the piggy bank would hold in addition if it were full; once it is full, all its goods.</summary>
public sealed class PiggyFullView : PiggyLoungeModule
{
    /// <summary>How far the goods move up when there are no coins above them.</summary>
    private const float GoodsUp = -34;

    [FromView]
    private readonly Label _fullTitle = null!,
        _moreTxt = null!;

    [FromView]
    private readonly Node _more = null!,
        _fullGoods = null!;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onPiggyFillChanged, UpdateView);
        Listen(controller.onBoostTimerEnd, UpdateView);
    }

    protected override void UpdateView()
    {
        var isFull = controller.isFull;
        services.LocaliseText(_fullTitle, isFull ? "piggy evolution with it" : "piggy evolution full adds");
        _more.Active = !isFull;
        _fullGoods.Offset = new(0, isFull ? GoodsUp : 0);
        _moreTxt.WriteSum(Math.Max(0, controller.cap - controller.balance), share: 0.86f, most: 42);
        Bg.C.goods.PopulateGoods(
            _fullGoods,
            isFull ? controller.GetAllGoods() : controller.GetMissingGoods(),
            new PickerMinijackpotGoodsTemplates()
        );
    }
}

/// <summary>
/// Shows the goods that the piggy bank gains while it fills, each above the part of the progress bar where it is gained.
/// </summary>
public sealed class PiggyMilesView : PiggyLoungeModule
{
    private const float PerGood = 100;

    /// <summary>How far the last goods may reach beyond the bar's end.</summary>
    private const float Overhang = 12;

    private const float Reached = 0.45f;

    [FromView]
    private readonly Template _mile = null!;

    private readonly List<Node> _miles = [];

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onPiggyFillChanged, UpdateView);
    }

    protected override void UpdateView()
    {
        foreach (var old in _miles)
            old.Destroy();
        _miles.Clear();
        foreach (var interval in controller.model.goodsIntervals)
        {
            var mile = _mile.Create<Panel>(Node).Node;
            var width = PerGood * Math.Max(1, interval.goods.Goods.Count);
            var place = Node.Width * interval.minPercent / 100 - width / 2;
            mile.At(Math.Clamp(place, 0, Node.Width + Overhang - width), 0, width, mile.Height);
            mile.Alpha = interval.minPercent <= controller.progression * 100 ? Reached : 1;
            var goods = mile.Descendant("mileGoods")!;
            goods.Width = width - 12;
            Bg.C.goods.PopulateGoods(goods, interval.goods, new PickerMinijackpotGoodsTemplates());
            _miles.Add(mile);
        }
    }
}

/// <summary>Shows the piggy of the next level, or a crown at the highest one.</summary>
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

/// <summary>Coins that lie around the piggy, more of them the fuller it is.</summary>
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

/// <summary>
/// The button that adds coins to the piggy bank for watching an advert. Shown only while there is an advert, and room for the
/// coins.
/// </summary>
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

    /// <summary>The balance of the piggy bank when it was last shown. Coins that come on top of it fly in.</summary>
    private long _seen;

    public SKPoint goodsPosition => _videoBtnContainer.WorldCenter;

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onPiggyFillChanged, () => services.StartRoutine(FlyCoins()));
        // An advert may come or go while the lounge is open.
        controller.loungeListeners.Add(Bg.M.lobby, nameof(LobbyModel.onShowVideoBtnUpdate), UpdateView);
        controller.loungeListeners.Add(Bg.C.ims.imsHandler, nameof(IMSController.IMSEventDataChanged), UpdateView);
    }

    protected override void UpdateView()
    {
        if (_isFlying)
            return;
        _seen = controller.balance;
        _videoBtnContainer.Active = controller.ValidateRewardedAd();
        if (_videoBtnContainer.Active)
            _toolTipAmountTxt.Text = Currency.Long(controller.rewardedAdCoinsAmount);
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

/// <summary>Shows the content of the broken piggy bank: its coins in large digits, and the goods below them.</summary>
public sealed class PiggyTierPrizeCollection : LoungeModule<BgPiggyEvolutionController>, IGoodsCollection
{
    private const float CountTime = 0.9f;

    [FromView]
    private readonly Node _container = null!,
        _goodsContainer = null!,
        _coins = null!,
        _others = null!;

    [FromView]
    private readonly Label _coinsText = null!;

    public IEnumerator Collect(QuillmarGoodsList goods, OwedGoods owed)
    {
        _container.Active = true;
        Bg.C.goods.PopulateGoodsCoinText(
            _goodsContainer,
            _coins,
            _others,
            goods,
            new OfferedGoodsTemplates(),
            CurrencyFormat.LONG
        );
        _coinsText.CountNumbers(0, goods.GetGoodsCoinsValue(), CountTime, format: CurrencyFormat.LONG);
        _container.Tween().Fade(1, 0.2, from: 0);
        yield return Wait.Seconds(2);
        yield return owed.Deliver(_goodsContainer, goods);
        _container.Active = false;
    }

    protected override void OnModel() => _container.Active = false;
}
