namespace Kestrune.Client.Features.BattlePass;

/// <summary>The main pass's place in the tray of a game, with the keys that the game has brought.</summary>
public sealed class BattlepassGamePanelView : AwardGamePanelView;

/// <summary>Shows on the panel of the battle pass how many keys the player has just got in the game.</summary>
public sealed class BattlepassInGameBagHandler : BgViewBehaviour
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _amountTxt = null!;

    protected override void OnAdded()
    {
        base.OnAdded();
        _container.Active = false;
        listeners.Add(Bg.C.battlepass.onInGameAwardRecieved, Show);
    }

    private void Show(int planType)
    {
        var keys = Bg.C.battlepass.model.GetInGameAwardByType(planType)?.awardedItems ?? 0;
        _container.Active = keys > 0;
        if (keys < 1)
            return;
        _amountTxt.Text = $"+{keys}";
        Node.Get<Animator>()!.Play("InGame_Active");
    }
}
