namespace Kestrune.Client.Lobby;

/// <summary>The balance, where no header shows it.</summary>
public sealed class BalanceMiniHeaderView : MiniHeaderView
{
    [FromView]
    private readonly BalanceItemView _balanceItemView = null!;

    public BalanceItemView balanceItemView => _balanceItemView;

    protected override bool hidesAbove => true;

    protected override float slideTime => 0.3f;
}
