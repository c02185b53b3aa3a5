using static Kestrune.Client.Game.SummaryPopupBase.PostGameAction;

namespace Kestrune.Client.Game;

/// <summary>Balance and level at the end of a game. The balance stays out of sight until the game's coins are counted.</summary>
public class GameHeaderView : HeaderViewBase
{
    private const double FadeTime = 0.2;

    [FromView]
    private readonly Node _bar = null!;

    public override HeaderType headerType => HeaderType.EndGame;

    /// <summary>Whether the balance has slid into view, to be counted up or down.</summary>
    public bool HasComeIn { get; private set; }

    /// <summary>The part of the header that slides in: only the balance, since the level has its place on the popup.</summary>
    protected override Node Bar => _bar;

    public override void OnBuyClick() => Bg.C.game.GetSummary()?.CloseSummary(BuyCoins);

    public override void OnGemBalancePlusClick() => Bg.C.game.GetSummary()?.CloseSummary(GemsInsufficient);

    /// <summary>Slides the balance into view.</summary>
    public void SlideIn(long balance)
    {
        HasComeIn = true;
        balanceItemView.OverrideBalanceText(balance);
        _bar.Tween().Fade(1, FadeTime, Ease.OutQuad);
        ShowBar(true);
    }

    protected override void Init()
    {
        base.Init();
        HideBar(false);
        _bar.Alpha = 0;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        settingsButton.Node.Active = false;
    }
}
