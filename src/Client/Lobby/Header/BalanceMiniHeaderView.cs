namespace Kestrune.Client.Lobby;

/// <summary>The player's balance, on a strip that slides in while coins fly to it.</summary>
public sealed class BalanceMiniHeaderView : MiniHeaderView
{
    [FromView]
    private readonly BalanceItemView _balanceItemView = null!;

    public BalanceItemView balanceItemView => _balanceItemView;

    protected override bool hidesAbove => true;

    protected override float slideTime => 0.3f;

    protected override SkiaSharp.SKPoint arrival => _balanceItemView.coinIconPosition;

    protected override Node? standsFor => Bg.V.header?.balanceItemView.Node;

    /// <summary>Hides the balance in the lobby's header, so that the same coins aren't counted in two places.</summary>
    protected override void OnOpening() => ShowLobbyBalance(false);

    protected override void OnClosed() => ShowLobbyBalance(true);

    private static void ShowLobbyBalance(bool isShown) => Bg.V.header?.balanceItemView.Node.Alpha = isShown ? 1 : 0;
}
