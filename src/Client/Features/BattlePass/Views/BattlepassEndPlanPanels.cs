namespace Kestrune.Client.Features.BattlePass;

/// <summary>Base of the panels that show what ended passes and the vault have paid, with a button to collect it.</summary>
public abstract class BattlepassEndPlanPanel : Component, IBattlepassEndPlanPanel
{
    [FromView]
    private readonly Node _goodsContainer = null!;

    [FromView]
    private readonly Button _collectButton = null!;

    public Node goodsContainer => _goodsContainer;

    public Button collectButton => _collectButton;

    protected static IBaseFeature Services => Bg.C.battlepass.baseFeature;

    public abstract void Show(QuillmarGoodsList goods, QuillmarGoodsList vault);
}

/// <summary>Shows the unclaimed rewards of ended passes when the vault has paid nothing.</summary>
public sealed class BattlepassGoodsEndPlanPanelViewHandler : BattlepassEndPlanPanel
{
    public override void Show(QuillmarGoodsList goods, QuillmarGoodsList vault) =>
        Services.PopulateGoods(goodsContainer, goods, eGoodsPrize.plan);
}

/// <summary>Shows the coins that the vault has paid when no other rewards are due.</summary>
public sealed class BattlepassVaultEndPlanPanelViewHandler : BattlepassEndPlanPanel
{
    public override void Show(QuillmarGoodsList goods, QuillmarGoodsList vault) =>
        Services.PopulateGoods(goodsContainer, vault, eGoodsPrize.plan);
}

/// <summary>
/// Shows the unclaimed rewards of ended passes, and above them the vault's coins, which the player's balance already contains.
/// </summary>
public sealed class BattlepassVaultAndGoodsEndPlanPanelViewHandler : BattlepassEndPlanPanel
{
    [FromView]
    private readonly Label _coinText = null!;

    public override void Show(QuillmarGoodsList goods, QuillmarGoodsList vault)
    {
        _coinText.Text = Currency.Long(vault.GetFirstGood()?.Quantity ?? 0);
        Services.PopulateGoods(goodsContainer, goods, eGoodsPrize.plan);
    }
}
