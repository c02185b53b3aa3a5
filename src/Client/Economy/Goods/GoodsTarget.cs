using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>Lets goods fly to the node that carries it, as long as that is shown.</summary>
public class GoodsTarget : Component, IGoodsTarget
{
    [FromView(Optional = true)]
    private readonly Node? _target = null;

    public GoodsType goodsType { get; set; }

    /// <summary>It says by itself how much has come.</summary>
    public bool tellsAmount { get; set; }

    /// <summary>A lounge covers all others.</summary>
    public virtual bool isActive =>
        !IsDestroyed
        && Node.IsActiveInTree
        && (Bg.C.popups.activePopup is not BgFeaturePopupBase lounge || Node.FindAbove<BgFeaturePopupBase>() == lounge);

    public virtual SKPoint targetPosition => (_target ?? Node).WorldCenter;

    public virtual string goodName => "none";

    protected override void OnEnable() => Bg.C.goods.RegisterAsGoodsTarget(this);

    protected override void OnDisable() => Bg.C.goods.UnregisterAsGoodsTarget(this);
}

/// <summary>A button of the lobby. Popups cover it, but for those that let their goods fly over the lobby.</summary>
public class LobbyGoodsTarget : GoodsTarget
{
    public override bool isActive => base.isActive && Bg.C.goods.goodsShouldDeliverToLobby;
}

/// <summary>Where gems are counted.</summary>
public class GemAmountGoodsTarget : GoodsTarget
{
    [FromView(Optional = true)]
    private readonly Node? _gemIcon = null;

    public GemAmountGoodsTarget() => goodsType = GoodsType.MiniGameSecondaryCurrency;

    /// <summary>That of the lobby is covered as the other things there are.</summary>
    public override bool isActive =>
        base.isActive && (Node.FindAbove<BgPopupBase>() != null || Bg.C.goods.goodsShouldDeliverToLobby);

    public override SKPoint targetPosition => _gemIcon?.WorldCenter ?? base.targetPosition;

    public override string goodName => GoodGem.NAME;
}
