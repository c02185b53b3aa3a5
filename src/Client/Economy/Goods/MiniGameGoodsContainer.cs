namespace Kestrune.Client.Economy;

/// <summary>Shows an item for each good, and lets the items fly when the goods are delivered.</summary>
public class MiniGameGoodsContainer : Component
{
    private const float Gap = 12;

    private readonly List<Node> _goodsObjects = [];
    private QuillmarGoodsList _goods = new();
    private QuillmarGoodsList _simpleGoods = new();
    private Node? _container;

    /// <summary>The kinds of goods for which the container creates no item.</summary>
    public List<GoodsType> goodsToNotCreate { get; } = [];

    public bool showPackCardsAmount { get; set; }

    public Dictionary<QuillmarGood, GoodsItemView> itemsMap { get; } = [];

    public List<GoodsItemView> itemsList { get; } = [];

    protected GoodsTemplates templates { get; private set; } = new();

    public void CreateGoods(
        QuillmarGoodsList? goods,
        GoodsTemplates? goodsTemplates = null,
        CurrencyFormat format = CurrencyFormat.SHORT_GROUP,
        Node? container = null
    ) => CreateGoods(goods == null ? [] : [goods], goodsTemplates, format, container);

    /// <summary>Shows the items of several lists; each list's coins come before its other goods.</summary>
    public virtual void CreateGoods(
        List<QuillmarGoodsList> goods,
        GoodsTemplates? goodsTemplates = null,
        CurrencyFormat format = CurrencyFormat.SHORT_GROUP,
        Node? container = null
    )
    {
        var parent = Begin(goodsTemplates, container);
        _goods = goods is [var only] ? only : new QuillmarGoodsList(goods.SelectMany(list => list.Goods));
        itemsMap.Clear();
        foreach (var list in goods)
        {
            TryCreateCoins(list, format, parent);
            TryCreateAllGoodsExceptCoins(list, parent);
        }
    }

    /// <summary>Shows an item for each good in the order of the list, with the good's own name and amount.</summary>
    public void CreateSimpleGoods(QuillmarGoodsList goods, GoodsTemplates? goodsTemplates = null)
    {
        var place = new GoodsPlace(Begin(goodsTemplates, null), templates, showPackCardsAmount);
        _simpleGoods = goods;
        itemsList.Clear();
        foreach (var good in goods.Goods)
        {
            var view = Keep(place.Create<SimpleGoodView>(templates.simpleGoodTemplate))!;
            view.Node.Name = good.GoodName;
            view.Init(good.GoodName, good.Quantity, templates.showQuantity);
            itemsList.Add(view);
        }
    }

    /// <summary>Writes the number of coins into a text that the container already has.</summary>
    public void CreateTextCoins(Node coinsContainer, QuillmarGoodsList goods, CurrencyFormat format)
    {
        var total = goods.GetGoodsCoinsValue();
        var isShown = total >= 1 && !goodsToNotCreate.Contains(GoodsType.Coins);
        coinsContainer.Active = isShown;
        if (coinsContainer.Find<GoodsItemView>(includeInactive: true) is not { } view)
            return;
        view.alphaGroup.Alpha = isShown ? 1 : 0;
        if (!isShown)
            return;
        Write(coinsContainer, total, format, isAmountShown: true);
        itemsMap[goods.GetGood<GoodCoins>()!] = view;
    }

    /// <summary>Delivers the goods that the container shows, and then removes their items.</summary>
    public void DeliverGoods(Action? onCompleted = null) => DeliverGoods(_goods, onCompleted);

    public void DeliverGoods(QuillmarGoodsList goods, Action? onCompleted = null) =>
        Bg.C.goods.DeliverGoods(
            goods,
            itemsMap,
            () =>
            {
                DestroyGoodsObjects();
                onCompleted?.Invoke();
            }
        );

    public async Task DeliverGoodsAsync()
    {
        await Bg.C.goods.DeliverGoodsAsync(_simpleGoods, itemsList);
        DestroyGoodsObjects();
    }

    protected void TryCreateAllGoodsExceptCoins(QuillmarGoodsList goods, Node parent)
    {
        var place = new GoodsPlace(parent, templates, showPackCardsAmount);
        foreach (var kind in GoodsItems.InOrder)
            if (!goodsToNotCreate.Contains(kind.Type))
                foreach (var good in goods.Goods.FindAll(good => good.TypeCode == kind.Code))
                    if (Keep(kind.Create(place, good)) is { } view)
                        itemsMap[good] = view;
    }

    protected void DestroyGoodsObjects()
    {
        foreach (var item in _goodsObjects)
            Remove(item);
        _goodsObjects.Clear();
    }

    /// <summary>Destroys an item, and frees its room in the row at once.</summary>
    internal static void Remove(Node item)
    {
        item.Active = false;
        item.Destroy();
    }

    /// <summary>Removes the old items. A container that has no layout yet becomes a row.</summary>
    protected Node Begin(GoodsTemplates? goodsTemplates, Node? container)
    {
        templates = goodsTemplates ?? new GoodsTemplates();
        _container = container ?? _container ?? Node;
        DestroyGoodsObjects();
        if (_container.Get<Layout>() == null)
            _container.Add(NewRow());
        return _container;
    }

    protected void SetGoods(QuillmarGoodsList goods) => _goods = goods;

    protected static StackLayout NewRow() => new() { Gap = Gap, Align = 0.5f };

    /// <summary>Remembers a view, so that it is later removed with the other items.</summary>
    protected T? Keep<T>(T? view)
        where T : Component
    {
        if (view != null)
            _goodsObjects.Add(view.Node);
        return view;
    }

    protected static void Write(Node coins, long total, CurrencyFormat format, bool isAmountShown)
    {
        if (coins.Find<TextField>(includeInactive: true) is not { } text)
            return;
        text.Node.Active = isAmountShown;
        text.text = Currency.Format(total, "", format);
    }

    private void TryCreateCoins(QuillmarGoodsList goods, CurrencyFormat format, Node parent)
    {
        var total = goods.GetGoodsCoinsValue();
        if (total <= 0 || goodsToNotCreate.Contains(GoodsType.Coins))
            return;
        if (Keep(templates.coinsTemplate?.Instantiate<GoodsItemView>(parent)) is not { } view)
            return;
        Write(view.Node, total, format, templates.showQuantity);
        itemsMap[goods.GetGood<GoodCoins>()!] = view;
    }
}
