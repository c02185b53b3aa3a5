using System.Collections;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>
/// Shows the rewards of ended passes that the player hadn't claimed, and the coins of the vault, until they are collected.
/// </summary>
public sealed class BattlepassEndGamePopupHandler : OwingPopup
{
    [FromView]
    private readonly Node _vaultPanel = null!;

    [FromView]
    private readonly Node _vaultAndGoodsPanel = null!;

    [FromView]
    private readonly Node _goodsPanel = null!;

    public BattlepassEndGamePopupHandler()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = NO_TRANSITION;
    }

    /// <returns>False when there is nothing to show.</returns>
    public bool TurnOnEndPlanPanel(BattlepassEndPlanAwardModel award, BgBattlepassController controller)
    {
        var (goods, vault) = (new QuillmarGoodsList(), award.vaultAwardedPrizes);
        foreach (var good in award.freePassAwardedPrizes.Goods.Concat(award.premiumPassAwardedPrizes.Goods))
            goods.AddGood(good, stack: true);
        var shown =
            vault.Goods.Count == 0 ? _goodsPanel
            : goods.Goods.Count == 0 ? _vaultPanel
            : _vaultAndGoodsPanel;
        foreach (var other in new[] { _vaultPanel, _vaultAndGoodsPanel, _goodsPanel })
            other.Active = other == shown;
        if (goods.Goods.Count == 0 && vault.Goods.Count == 0)
            return false;
        var panel = shown.Find<IBattlepassEndPlanPanel>()!;
        panel.Show(goods, vault);
        // Only the main pass has a vault.
        if (vault.Goods.Count == 0)
            Name(controller, shown.Descendant("sourceText")!.Get<Label>()!);
        // Beside the rewards, the vault's coins are only shown as a number and don't fly.
        var flying = shown == _vaultPanel ? vault : goods;
        owed.Add(flying);
        if (shown == _vaultAndGoodsPanel)
            controller.baseFeature.UpdateGoods(vault);
        panel.collectButton.OnClick.AddOnce(() => Run(Collect(panel, flying)));
        return true;
    }

    /// <summary>
    /// Names the features whose passes have ended, if the main one goes on. The player could otherwise take it for the one that is over.
    /// </summary>
    private static void Name(BgBattlepassController passes, Label text)
    {
        var ended = passes.model.planTypes.Where(passes.IsPlanInGraceTime).ToArray();
        var names = ended
            .Select(BattlepassPlanTypes.FindFeatureKey)
            .OfType<string>()
            .Select(key => LangTools.ToCapitals(Bg.M.text.GetText(key)))
            .ToArray();
        if (names.Length > 0 && names.Length == ended.Length)
            passes.baseFeature.LocaliseText(text, "battlepass title of feature", string.Join(" · ", names));
    }

    private IEnumerator Collect(IBattlepassEndPlanPanel panel, QuillmarGoodsList goods)
    {
        panel.collectButton.Interactable = false;
        yield return owed.Deliver(panel.goodsContainer, goods);
        Close();
    }
}
