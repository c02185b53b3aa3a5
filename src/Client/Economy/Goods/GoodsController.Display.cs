namespace Kestrune.Client.Economy;

/// <summary>Shows goods on the screen, and provides their pictures.</summary>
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
    /// <param name="container">The node that takes the items. It becomes a row, unless it already has a layout.</param>
    /// <param name="goods">The goods to show; null empties the container.</param>
    /// <param name="goodsTemplates">The templates from which the items are created; null for the usual ones.</param>
    /// <param name="format">How coins are written.</param>
    /// <param name="isCashier">Whether packs show how many cards they hold.</param>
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

    /// <summary>Shows items for several lists of goods, one list after the other.</summary>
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
    /// <param name="mainContainer">The node that delivers all goods later.</param>
    /// <param name="coinsContainer">The node with the text of the coins, which later fly from there.</param>
    /// <param name="otherGoodsContainer">The node that takes the items of the other goods.</param>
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

    /// <summary>Makes the items as high as their container, or smaller when there isn't enough room for all.</summary>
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
            // A container that fits its items has no width until it has been laid out.
            : stack?.Fit == true && container.Width == 0 ? container.Height
            : Math.Min(
                container.Height,
                (container.Width - taken - others.Sum(child => child.Width)) / items.Sum(item => item.Ratio)
            );
        foreach (var item in items)
            item.SetHeight(height);
        container.RequestLayout();
    }

    /// <summary>Loads the pictures of goods that all parts of the game share.</summary>
    public IPromise<SpriteMap> LoadCommonBundle()
    {
        if (_cachedGoods != null)
            return Promise.Resolved(_cachedGoods);
        var sprites = SpriteMapAsset.Find(Bg.assets.content, Pictures);
        if (sprites.Count == 0)
            return Promise.Rejected<SpriteMap>(new InvalidOperationException("common bundle is null"));
        return Promise.Resolved(_cachedGoods = sprites);
    }

    /// <summary>The text beside the picture of a good: how many there are, and for vouchers which stake they pay.</summary>
    public static string WriteAmount(QuillmarGood good) =>
        good is not GoodVoucher voucher ? Currency.Short(good.Quantity)
        : good.Quantity == 1 ? Currency.Short(voucher.EntryCost)
        : $"{good.Quantity} × {Currency.Short(voucher.EntryCost)}";

    public bool TryGetSprite(string key, out Sprite? sprite)
    {
        sprite = null;
        return _cachedGoods?.TryGetValue(key.Replace(' ', '-'), out sprite) == true;
    }

    public bool TryGetSprite(GoodsType goodsType, out Sprite? sprite) =>
        TryGetSprite(SpriteKeys.GetValueOrDefault(goodsType, "default"), out sprite);

    /// <summary>Shows the picture that the message service has for a good, once it is loaded.</summary>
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

    /// <summary>
    /// Finds the template for a kind of goods in one of its versions; null, and an error in the log, when there is none.
    /// </summary>
    public SceneObjectRef? GetGoodsTemplateVariant(GoodsType goodsType, GoodsVariant variant)
    {
        var key = $"{goodsType}_{variant}";
        if (Bg.assets.templates.goodsVariants.TryGetValue(key, out var template))
            return template;
        Bg.ReportError($"Could not find good object with key: {key}");
        return null;
    }

    /// <summary>The template for the great prize on a quest's route.</summary>
    public Template Get3DGoods() => Bg.assets.templates.goods3D.Get()!;

    private static MiniGameGoodsContainer ContainerOf(Node node, bool isCashier)
    {
        var container = node.GetOrAdd<MiniGameGoodsContainer>();
        container.showPackCardsAmount = isCashier;
        return container;
    }
}
