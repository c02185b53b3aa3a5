using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>Lets won boosters fly to their buttons, and crates and random marks to their tiles.</summary>
public sealed class BoosterDeliveryView : BingoLoungeModuleBase, IBoosterDelivery
{
    /// <summary>The seconds for which a booster flies to its button.</summary>
    private const float _boosterSpeed = 0.8f;

    /// <summary>The seconds for which a crate or a random mark flies to its tile.</summary>
    private const float _crateGoodsSpeed = 0.8f;

    [FromView]
    private readonly Template _boosterTemplate = null!,
        _crateGoodsTemplate = null!;

    [FromView]
    private readonly Node _parent = null!;

    public IEnumerator DeliverBooster(QuillmarGoodsList goods, SKPoint from) =>
        DeliverBoosterFromUI(goods.ResolveBooster(), from, (int)goods.Goods[0].Quantity);

    public IEnumerator DeliverBoosterFromUI(string boosterKey, SKPoint from, int quantity) =>
        boosterKey switch
        {
            BingoGoodsExtension.CRATE => DeliverCrate(from),
            BingoGoodsExtension.RANDOM_DAUBE => DeliverRandomMark(from),
            _ => DeliverToButton(boosterKey, from, quantity),
        };

    protected override void OnSetModel() { }

    private IEnumerator DeliverToButton(string boosterKey, SKPoint from, int quantity)
    {
        if (controller.GetBoosterButton(boosterKey) is not BingoBoosterButtonView button)
            yield break;
        var booster = new GoodBingoBooster(quantity, BingoGoodsExtension.ResolveBoosterData(boosterKey).Id);
        yield return Fly(_boosterTemplate, boosterKey, from, button.Node.WorldCenter, _boosterSpeed, booster);
        button.OnDelivery(quantity);
        services.PlaySound("bingo_booster_receive");
    }

    /// <summary>Lets the next new crate of the last draw fly to its tile.</summary>
    private IEnumerator DeliverCrate(SKPoint from)
    {
        var (card, tile, goods) = controller.GetNextCrateTile();
        if (goods == null || controller.GetCardsGroupView() is not { } cards)
            yield break;
        yield return FlyToTile(cards, BingoGoodsExtension.CRATE, from, card, tile);
        cards.AddNewCrateTile(card, tile, goods);
    }

    /// <summary>Points out the tile that the full bar has marked, since no ball had its number.</summary>
    private IEnumerator DeliverRandomMark(SKPoint from)
    {
        if (controller.randomlyMarkedTile is not var (card, tile) || controller.GetCardsGroupView() is not { } cards)
            yield break;
        yield return FlyToTile(cards, BingoGoodsExtension.RANDOM_DAUBE, from, card, tile);
        yield return cards.RepeatMark(card, tile);
    }

    private IEnumerator FlyToTile(ICardGroupView cards, string boosterKey, SKPoint from, int card, int tile)
    {
        yield return cards.CenterTier(card);
        var to = cards.GetTileWorldPosition(card, tile);
        yield return Fly(_crateGoodsTemplate, boosterKey, from, to, _crateGoodsSpeed);
    }

    private IEnumerator Fly(
        Template template,
        string boosterKey,
        SKPoint from,
        SKPoint to,
        float seconds,
        QuillmarGood? prize = null
    )
    {
        var flyer = template.Create(_parent);
        flyer.Get<Picture>()!.Sprite = controller.GetBoosterSprite(boosterKey);
        flyer.WorldPosition = from;
        yield return new PrizeFlight(prize)
        {
            Seconds = seconds,
            Ease = Ease.InOutCubic,
            Layer = _parent,
        }.Send(flyer, to);
        flyer.Destroy();
    }
}

/// <summary>Shows the goods of a crate over its tile, and pays them.</summary>
public sealed class BingoUICrateDelivery : BingoLoungeModuleBase, IBingoUICrateDeliverer
{
    private const float _waitAfterPopulationBeforeDelivery = 0.5f;

    [FromView]
    private readonly Template _goodsTemplate = null!;

    public IEnumerator DeliverCrateGoods(QuillmarGoodsList goods, SKPoint from)
    {
        var container = _goodsTemplate.Create(Node);
        container.WorldPosition = from;
        services.PopulateGoods(container, goods, eGoodsPrize.box);
        yield return Wait.Seconds(_waitAfterPopulationBeforeDelivery);
        if (controller.TakeCrateGoods(goods))
            yield return services.PayGoods(container, goods);
        container.Destroy();
    }

    protected override void OnSetModel() { }
}
