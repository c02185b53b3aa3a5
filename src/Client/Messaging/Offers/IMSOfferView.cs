namespace Kestrune.Client.Messaging;

/// <summary>An offer of a message or a package of the store: its goods, its price, and the button that gets it.</summary>
public sealed class IMSOfferView : BgViewBehaviour
{
    /// <summary>The seconds within which a second click on the button does nothing.</summary>
    private const float RESTORE_BUTTON_INTERACTIBLE_DELAY = 2;

    /// <summary>A purchase in a message with this template marks the gift calendar's past days as collected.</summary>
    private const string CalendarTemplate = "B89";

    [FromView]
    private readonly Button _actionBtn = null!;

    [FromView(Optional = true)]
    private readonly TextField? _textCrossedCost = null,
        _textPercentage = null;

    /// <summary>The coin and the number of coins.</summary>
    [FromView]
    private readonly Node _coins = null!;

    [FromView(Optional = true)]
    private readonly Picture? _coinImg = null;

    /// <summary>The place for the goods other than coins.</summary>
    [FromView]
    private readonly Node _extras = null!;

    /// <summary>The row of goods other than coins.</summary>
    [FromView]
    private readonly Node _goods = null!;

    /// <summary>The column of the offer's goods; null in views that show them in a row.</summary>
    [FromView(Optional = true)]
    private readonly GoodsGroupBase? _voucherGroupView = null;

    /// <summary>The goods with which the offer is paid, on the button.</summary>
    [FromView(Optional = true)]
    private readonly Node? _costGoods = null;

    [FromView(Optional = true)]
    private readonly Node? _moreCoinsBadge = null,
        _popularIcon = null,
        _bestIcon = null;

    /// <summary>The sign that a game of luck follows the purchase.</summary>
    [FromView(Optional = true)]
    private readonly Node? _followUp = null;

    private IMSInteractionZone? _zone;
    private Cashier? _cashier;
    private CashierItem _item = null!;

    /// <summary>Whether the goods stand in a line with the price.</summary>
    public bool IsLine { get; set; }

    /// <summary>The code that tells the server where the player found the offer that is bought.</summary>
    public string ClientMetaData { get; set; } = "";

    /// <summary>Shows an offer of a message.</summary>
    public void Init(IMSInteractionZone iZone, CashierItem cashierItem)
    {
        (_zone, _cashier, _item) = (iZone, null, cashierItem);
        UpdateView();
    }

    /// <summary>Shows a package of the store.</summary>
    public void Init(Cashier cashier, CashierItem cashierItem)
    {
        (_zone, _cashier, _item) = (null, cashier, cashierItem);
        UpdateView();
    }

    /// <summary>Puts a skin's pictures on a package of the store. The parts for which the skin has none keep their look.</summary>
    /// <param name="coin">The name of the picture of the package's coins.</param>
    public void PopulateImages(IReadOnlyDictionary<string, Sprite> skin, string coin)
    {
        if (skin.GetValueOrDefault(coin) is { } coins)
            _coinImg?.Sprite = coins;
        Dress(Node, Find("row_promo", "row"));
        Dress(
            _actionBtn.Node,
            Find("promo_buy_btn", "buy_btn"),
            Find("promo_buy_btn_over", "buy_btn_over"),
            Find("promo_btn_buy_pressed", "btn_buy_pressed")
        );
        Dress(_popularIcon, skin.GetValueOrDefault("icon_popular"));
        Dress(_bestIcon, skin.GetValueOrDefault("icon_best"));
        Dress(_moreCoinsBadge, skin.GetValueOrDefault("moreCoinsBadge"));

        Sprite? Find(string promoted, string usual) =>
            (_item.IsPromoted ? skin.GetValueOrDefault(promoted) : null) ?? skin.GetValueOrDefault(usual);
    }

    /// <summary>Disables the button when the message has ended.</summary>
    public void UpdateState() => _actionBtn.Interactable = _zone == null || !IMSController.IsIZoneExpired(_zone);

    /// <summary>Draws the offer's button like the main button of a screen, unless a skin has its own button.</summary>
    public void MakeMain()
    {
        if (_actionBtn.Node.Get<Panel>()! is { Painter: not PicturePainter } face)
            face.Painter = Painters.Create("main-button").In(_actionBtn.State);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        UpdateState();
        listeners.Add(_actionBtn.OnClick, ExecuteAction);
    }

    private static void Dress(Node? part, Sprite? rest, Sprite? over = null, Sprite? pressed = null)
    {
        if (rest != null)
            part?.Get<Panel>()?.Painter = new PicturePainter(rest) { Over = over, Pressed = pressed };
    }

    private void UpdateView()
    {
        _extras.Active = _item.GoodsList.HasGoodsOtherThanCoins();
        if (_item.GoodsList.GetGoodsCoinsValue() == 0)
            _extras.Height = Math.Max(_extras.Height, _coins.Height);
        _voucherGroupView?.Init(_item.GoodsList);
        Bg.C.goods.PopulateGoodsCoinText(
            Node,
            _coins,
            _goods,
            _voucherGroupView == null ? _item.GoodsList : new(new GoodCoins(_item.GoodsList.GetGoodsCoinsValue())),
            IsLine ? new OfferedGoodsTemplates() : null,
            isCashier: true
        );
        ShowCost();
        _textCrossedCost?.text = $"${_item.CrossedPrice}";
        _textCrossedCost?.Node.Active = _item.CrossedPrice is not ("" or "0");
        _textPercentage?.text = _item.CostDiscount > 0 ? $"-{_item.CostDiscount}%" : $"+{_item.Percent}%";
        _moreCoinsBadge?.Active = _item.Percent > 0 || _item.CostDiscount > 0;
        _popularIcon?.Active = _item.Most_popular;
        _bestIcon?.Active = _item.Best_value;
        _followUp?.Active = _item.GoodsList.MGAP;
        if (_cashier != null && _item.IsPromoted)
            Node.Get<Panel>()?.Painter = Bg.assets.content.Value<Painter>("promoted-plate");
    }

    /// <summary>Shows the price on the button: money, goods, or that the offer is free.</summary>
    private void ShowCost()
    {
        var isPaidInGoods = _item.Price == "0" && _item.CostGoodsList.Goods.Count > 0;
        if (isPaidInGoods && _costGoods != null)
            Bg.C.goods.PopulateGoods(_costGoods, _item.CostGoodsList, new PickerMinijackpotGoodsTemplates());
        _costGoods?.Active = isPaidInGoods;
        if (isPaidInGoods)
            _actionBtn.SetText("");
        else
            _actionBtn.SetText(_item.GetPriceText());
    }

    private void ExecuteAction()
    {
        _actionBtn.LockFor(RESTORE_BUTTON_INTERACTIBLE_DELAY);
        if (_cashier != null)
        {
            Bg.C.store.BuyPackage(_cashier, _item, ClientMetaData);
            return;
        }
        if (_item.ActionId != IMSController.ACTION_BUY_ITEM && !Bg.C.ims.IsBuyAction(_item.ActionId))
        {
            Bg.C.ims.imsHandler.ExecuteAction(_zone!, _item.Index);
            return;
        }
        if (_zone!.TemplateId == CalendarTemplate)
            Bg.C.store.MarkPurchaseAsGiftCalendar();
        Bg.C.store.BuyPackage(_zone, _item, ClientMetaData);
    }
}
