namespace Kestrune.Client.Lobby;

/// <summary>The balance on a strip of its own, where no header shows it.</summary>
public sealed class BalanceMiniHeaderView : MiniHeaderView
{
    [FromView]
    private readonly BalanceItemView _balanceItemView = null!;

    public BalanceItemView balanceItemView => _balanceItemView;

    protected override bool hidesAbove => true;

    protected override float slideTime => 0.3f;

    protected override SkiaSharp.SKPoint arrival => _balanceItemView.coinIconPosition;

    protected override Node? standsFor => Bg.V.header?.balanceItemView.Node;

    /// <summary>Hides the lobby's own counter, since one sum is enough.</summary>
    protected override void OnOpening() => ShowLobbyBalance(false);

    protected override void OnClosed() => ShowLobbyBalance(true);

    private static void ShowLobbyBalance(bool isShown) => Bg.V.header?.balanceItemView.Node.Alpha = isShown ? 1 : 0;
}
