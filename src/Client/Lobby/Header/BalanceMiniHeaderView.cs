namespace Kestrune.Client.Lobby;

/// <summary>The player's balance, on a strip that slides in while coins fly to it.</summary>
public sealed class BalanceMiniHeaderView : MiniHeaderView
{
    [FromView]
    private readonly BalanceItemView _balanceItemView = null!;

    public BalanceItemView balanceItemView => _balanceItemView;

    protected override bool hidesAbove => true;

    protected override float slideTime => 0.3f;

    protected override Node? standsFor => Bg.V.header?.balanceItemView.Node;
}
