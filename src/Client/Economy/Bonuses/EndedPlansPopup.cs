namespace Kestrune.Client.Economy;

/// <summary>
/// Names the side features whose plans have ended, and shows what they still had for the player, whose amounts already include it.
/// </summary>
public sealed class EndedPlansPopup : BgPopupBase
{
    [FromView]
    private readonly TextField _namesText = null!;

    [FromView]
    private readonly Node _goodsContainer = null!;

    [FromView]
    private readonly Button _okButton = null!;

    private readonly QuillmarGoodsList _goods = new();
    private int _plans;

    public EndedPlansPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static EndedPlansPopup Create()
    {
        var popup = Bg.assets.templates.endedPlans.Instantiate<EndedPlansPopup>();
        return popup.Tells(popup.OnTold);
    }

    /// <summary>True, since the player is told only once.</summary>
    protected internal override bool LeaveWhenSeen() => true;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_okButton.OnClick, Close);
        if (isFirstTimeAdded)
            Show(BonusController.ReadEndedPlans());
    }

    private void Show(List<(string Feature, QuillmarGoodsList Goods)> plans)
    {
        _namesText.text = string.Join(
            "\u00A0· ",
            plans.Select(plan => Bg.M.text.GetText($"{plan.Feature} lobby name")).Distinct()
        );
        plans.ForEach(plan => _goods.AccumulateGoods(plan.Goods, stack: true));
        Bg.C.goods.PopulateGoods(_goodsContainer, _goods, new PromotionGoodsTemplates_OneSizeWithCoins());
        _plans = plans.Count;
    }

    private void OnTold()
    {
        BonusController.ForgetEndedPlans(_plans);
        // These open the trophies, which wait for this popup.
        Bg.C.goods.TryUpdateDice(_goods);
        Bg.C.goods.TryUpdateBoards(_goods);
    }
}
