namespace Kestrune.Client.Messaging;

/// <summary>Shows a gift of a message, and the button that claims it.</summary>
public sealed class BonusTemplate : PromotionTemplateBase
{
    [FromView]
    private readonly Button _button = null!;

    [FromView]
    private readonly GoodsGroupBase _goodsGroup = null!;

    /// <summary>Enlarges the gift's goods when there are no coins among them.</summary>
    [FromView]
    private readonly GoodsGroupViewExtensions _bonus = null!;

    [FromView]
    private readonly TextField _coinsAmount = null!;

    private IMSInteractionZone _iZone = new();

    public override void Init(IMSInteractionZone iZone)
    {
        _iZone = iZone;
        var goods = ParseBonusGoods(iZone);
        _goodsGroup.Node.Active = goods.HasGoodsOtherThanCoins();
        _goodsGroup.Init(goods);
        _bonus.Initialize(goods, _goodsGroup);
        _coinsAmount.text = Currency.Long(goods.GetGoodsCoinsValue());
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_button.OnClick, Claim);
    }

    private static QuillmarGoodsList ParseBonusGoods(IMSInteractionZone iZone)
    {
        if (iZone.Content.Count > 0)
            return iZone.Goods;
        Bg.ReportError("ParseBonusGoods --> No content in iZone");
        return new();
    }

    /// <summary>Claims the gift. If that fails, the player can try again.</summary>
    private void Claim()
    {
        _button.Interactable = false;
        Bg.C.ims.imsHandler.ExecuteActionAsync(_iZone, 0)
            .Done(() =>
            {
                if (!IsDestroyed)
                    _button.Interactable = true;
            });
    }
}
