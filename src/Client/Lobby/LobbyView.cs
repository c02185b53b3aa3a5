namespace Kestrune.Client.Lobby;

/// <summary>The player at home: picture, name and balance.</summary>
public sealed class LobbyView : BgViewBehaviour
{
    [FromView]
    private TextField _nickname = null!,
        _balance = null!;

    public static LobbyView Create(Node parent) => Bg.assets.templates.lobby.Instantiate<LobbyView>(parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        var player = Bg.M.player;
        listeners.Add<long>(player, nameof(player.onBalanceUpdate), _ => Show());
        listeners.Add<long>(player, nameof(player.onBalanceImmediateUpdate), _ => Show());
        Show();
    }

    private void Show()
    {
        _nickname.text = Bg.M.player.nickname ?? "";
        _balance.text = FormatUtils.FormatBalance(Bg.M.player.balance);
    }
}
