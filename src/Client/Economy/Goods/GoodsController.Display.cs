namespace Kestrune.Client.Economy;

/// <summary>Goods on the screen, and their pictures.</summary>
public partial class GoodsController
{
    private const string Pictures = "good";

    private static readonly Dictionary<GoodsType, string> SpriteKeys = new()
    {
        [GoodsType.Voucher] = "voucher",
        [GoodsType.Coins] = "coins",
        [GoodsType.MiniGameSecondaryCurrency] = "gem",
        [GoodsType.Hammer] = "picker",
        [GoodsType.MonopolyRolls] = "monopoly_roll",
        [GoodsType.CraftingItems] = "crafting_tokens",
    };

    private SpriteMap? _cachedGoods;

    /// <summary>Shows an item for each good, and lets the container deliver them later.</summary>
    /// <param name="container">A row, or any node: it becomes one.</param>
    /// <param name="goods">None empties the container.</param>
    /// <param name="goodsTemplates">How the items look in this place.</param>
    /// <param name="format">How coins are written.</param>
    /// <param name="isCashier">Whether packs say how many cards they hold.</param>
    public void PopulateGoods(
        Node container,
        QuillmarGoodsList? goods,
        GoodsTemplates? goodsTemplates = null,
        CurrencyFormat format = CurrencyFormat.SHORT_GROUP,
        bool isCashier = false
    )
    {
        ContainerOf(container, isCashier).CreateGoods(goods, goodsTemplates, format, container);
        AdjustFitForOneSizeGoods(container);
    }

    /// <summary>The same for several lists, one after the other.</summary>
    public void PopulateGoods(
        Node container,
        List<QuillmarGoodsList> goods,
        GoodsTemplates? goodsTemplates = null,
        CurrencyFormat format = CurrencyFormat.SHORT_GROUP,
        bool isCashier = false
    )
    {
        ContainerOf(container, isCashier).CreateGoods(goods, goodsTemplates, format, container);
        AdjustFitForOneSizeGoods(container);
    }

    /// <summary>Writes the coins as a text, and shows items for the other goods.</summary>
    /// <param name="mainContainer">Delivers all of them later.</param>
    /// <param name="coinsContainer">Has a text, and mostly the picture of a coin, from which the coins fly.</param>
    /// <param name="otherGoodsContainer">Takes the items.</param>
    /// <inheritdoc cref="PopulateGoods(Node, QuillmarGoodsList, GoodsTemplates, CurrencyFormat, bool)"/>
    public void PopulateGoodsCoinText(
        Node mainContainer,
        Node coinsContainer,
        Node otherGoodsContainer,
        QuillmarGoodsList goods,
        GoodsTemplates? goodsTemplates = null,
        CurrencyFormat format = CurrencyFormat.LONG_NO_DECIMAL,
        bool isCashier = false
    )
    {
        if (coinsContainer.Find<GoodsItemView>(includeInactive: true) == null)
        {
            var picture = coinsContainer.Find<Picture>(includeInactive: true)?.Node ?? coinsContainer;
            picture.Add(new GoodsItemView()).SetAlphaGroup(coinsContainer);
        }
        coinsContainer.Alpha = 1;
        var container = ContainerOf(mainContainer, isCashier);
        container.CreateGoods(
            goods,
            goodsTemplates ?? new PromotionGoodsTemplates_OneSizeCoinsText(),
            format,
            otherGoodsContainer
        );
        AdjustFitForOneSizeGoods(otherGoodsContainer);
        container.CreateTextCoins(coinsContainer, goods, format);
    }

    /// <summary>Makes the items as high as their container, or a little less when they wouldn't all find room.</summary>
    public void AdjustFitForOneSizeGoods(Node container)
    {
        Scene.Current.Layouts.Settle();
        var children = container.Children.Where(child => child.Active).ToArray();
        var items = children.Select(child => child.Get<OneSizeGood>()).OfType<OneSizeGood>().ToArray();
        var stack = container.Get<StackLayout>();
        var taken = (stack?.Gap ?? 0) * (children.Length - 1);
        var others = children.Except(items.Select(item => item.Node)).ToArray();
        var height =
            stack?.Vertical == true ? (container.Height - taken - others.Sum(child => child.Height)) / items.Length
            // As long as its items, and nobody has laid it out yet.
            : stack?.Fit == true && container.Width == 0 ? container.Height
            : Math.Min(
                container.Height,
                (container.Width - taken - others.Sum(child => child.Width)) / items.Sum(item => item.Ratio)
            );
        foreach (var item in items)
            item.SetHeight(height);
        container.RequestLayout();
    }

    /// <summary>The pictures of goods that all places share.</summary>
    public IPromise<SpriteMap> LoadCommonBundle()
    {
        if (_cachedGoods != null)
            return Promise.Resolved(_cachedGoods);
        var sprites = SpriteMapAsset.Find(Bg.assets.content, Pictures);
        if (sprites.Count == 0)
            return Promise.Rejected<SpriteMap>(new InvalidOperationException("common bundle is null"));
        return Promise.Resolved(_cachedGoods = sprites);
    }

    public bool TryGetSprite(string key, out Sprite? sprite)
    {
        sprite = null;
        return _cachedGoods?.TryGetValue(key.Replace(' ', '-'), out sprite) == true;
    }

    public bool TryGetSprite(GoodsType goodsType, out Sprite? sprite) =>
        TryGetSprite(SpriteKeys.GetValueOrDefault(goodsType, "default"), out sprite);

    /// <summary>A picture that the in-app messages have for a good replaces the shipped one when it arrives.</summary>
    public void TryAssignGoodSpriteFromBanner(string goodName, Picture goodsImage) =>
        Bg
            .C.ims.LoadBannerVisual(goodName)
            .Then(visual =>
            {
                if (visual?.LoadedSprite is not { } sprite)
                    Bg.Report($"cannot find good sprite for good using the ims image pathes: {goodName}");
                else if (!goodsImage.IsDestroyed)
                    goodsImage.Sprite = sprite;
            })
            .Catch(error =>
                Bg.ReportError(
                    $"cannot find good sprite for good using the ims image pathes: {goodName} error : {error.Message}"
                )
            );

    /// <summary>None, and a line in the log, when there is no such version.</summary>
    public SceneObjectRef? GetGoodsTemplateVariant(GoodsType goodsType, GoodsVariant variant)
    {
        var key = $"{goodsType}_{variant}";
        if (Bg.assets.templates.goodsVariants.TryGetValue(key, out var template))
            return template;
        Bg.ReportError($"Could not find good object with key: {key}");
        return null;
    }

    /// <summary>Large goods that stand in the room of a quest.</summary>
    public Template Get3DGoods() => Bg.assets.templates.goods3D.Get()!;

    private static MiniGameGoodsContainer ContainerOf(Node node, bool isCashier)
    {
        var container = node.GetOrAdd<MiniGameGoodsContainer>();
        container.showPackCardsAmount = isCashier;
        return container;
    }
}
