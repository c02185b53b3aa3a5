namespace Kestrune.Client.Messaging;

/// <summary>
/// A game of luck in which the prizes close, and the player opens one of them. Whichever that is, it holds the goods
/// that were drawn.
/// </summary>
public sealed class BaseLuckPopupLogic_Picker : BaseLuckPopupLogic
{
    private bool _waitingUserPick;

    public override string type => "picker";

    protected override void CacheConfigParams() => ParseFloatFromOptions("waitBeforeCollect", ref _waitBeforeCollect);

    protected override void PopulatePrize(int index, LuckPrizeViewReferences prize)
    {
        base.PopulatePrize(index, prize);
        prize.buttonAction?.OnClick.Add(() => OnItemClicked(index));
    }

    protected override void Reveal(int raffleWinnigIndex)
    {
        _waitingUserPick = true;
        foreach (var prize in _viewRefs.luckPrizes)
            _adapter.PopulateGoods(prize.containerGoods, new(), prize.goodsContainerType);
    }

    private void OnItemClicked(int index)
    {
        if (!_waitingUserPick)
            return;
        _waitingUserPick = false;
        var prize = _viewRefs.luckPrizes[index];
        _adapter.PopulateGoods(prize.containerGoods, _goods, prize.goodsContainerType);
        ViewReferencesTools.SetTextPrizes(_goods, prize.textPrize, prize.textPrizeLong);
        Run(OpenPrize(index));
    }
}
