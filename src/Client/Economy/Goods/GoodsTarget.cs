using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>Marks its node as the place on screen to which a kind of goods flies.</summary>
public class GoodsTarget : Component, IGoodsTarget
{
    [FromView(Optional = true)]
    private readonly Node? _target = null;

    public GoodsType goodsType { get; set; }

    /// <summary>Whether the target itself shows how much has arrived, so that no amount has to rise beside it.</summary>
    public bool tellsAmount { get; set; }

    /// <summary>Whether goods can fly here now. While a feature's lounge is open, only the targets inside it count.</summary>
    public virtual bool isActive =>
        !IsDestroyed
        && Node.IsActiveInTree
        && (Bg.C.popups.activePopup is not BgFeaturePopupBase lounge || Node.FindAbove<BgFeaturePopupBase>() == lounge);

    public virtual SKPoint targetPosition => (_target ?? Node).WorldCenter;

    public virtual string goodName { get; set; } = "none";

    protected override void OnEnable() => Bg.C.goods.RegisterAsGoodsTarget(this);

    protected override void OnDisable() => Bg.C.goods.UnregisterAsGoodsTarget(this);
}

/// <summary>A button of the lobby to which goods fly, unless a popup keeps them from it.</summary>
public class LobbyGoodsTarget : GoodsTarget
{
    public override bool isActive => base.isActive && Bg.C.goods.goodsShouldDeliverToLobby;
}

/// <summary>The balance of gems, to which gems fly.</summary>
public class GemAmountGoodsTarget : GoodsTarget
{
    [FromView(Optional = true)]
    private readonly Node? _gemIcon = null;

    public GemAmountGoodsTarget() => goodsType = GoodsType.MiniGameSecondaryCurrency;

    /// <summary>
    /// Whether gems can fly to this balance now. They don't fly to the one in the lobby while a popup covers it, with few
    /// exceptions.
    /// </summary>
    public override bool isActive =>
        base.isActive && (Node.FindAbove<BgPopupBase>() != null || Bg.C.goods.goodsShouldDeliverToLobby);

    public override SKPoint targetPosition => _gemIcon?.WorldCenter ?? base.targetPosition;

    public override string goodName => GoodGem.NAME;
}
