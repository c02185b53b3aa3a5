namespace Kestrune.Client.Lobby;

/// <summary>The header of the lobby, with the player's name and the menu.</summary>
public class HeaderView : HeaderViewBase
{
    [FromView]
    private readonly TextField _nameTxt = null!;

    [FromView]
    private readonly HamburgerMenuPopup _menu = null!;

    private (Node Parent, int Index)? _ownPlace;

    public override HeaderType headerType => HeaderType.Lobby;

    /// <summary>
    /// Shows the lobby's header above the open popup (true), or puts the header back in its place (false).
    /// </summary>
    public void OverrideSorting(bool isOverriding)
    {
        if (isOverriding == (_ownPlace != null))
            return;
        if (_ownPlace is { } own)
        {
            Node.MoveTo(own.Parent);
            Node.Index = own.Index;
            Node.Mirrors = null;
            _ownPlace = null;
        }
        else
        {
            // The layers behind a popup are drawn as one picture, so the header has to leave them.
            _ownPlace = (Node.Parent!, Node.Index);
            Node.Mirrors = Bg.M.text.dir == LangDir.RTL;
            Node.MoveTo(Bg.V.effectsLayer);
            Node.MoveToBack();
        }
        Node.Hittable = !isOverriding;
    }

    public override void OpenSettings() => _menu.Show();

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add<string?>(Bg.M.player, nameof(PlayerModel.onNicknameUpdate), ShowName);
        ShowName(Bg.M.player.nickname);
    }

    private void ShowName(string? name) =>
        _nameTxt.text = Bg.M.player.HasNickname() ? RichText.Escape(name!) : Bg.M.text.GetText("header guest name");
}
