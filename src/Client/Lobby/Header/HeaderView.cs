namespace Kestrune.Client.Lobby;

/// <summary>The header of the lobby.</summary>
public class HeaderView : HeaderViewBase
{
    private const int AbovePopups = 1;

    [FromView]
    private readonly TextField _nameTxt = null!;

    [FromView]
    private readonly HamburgerMenuPopup _menu = null!;

    public override HeaderType headerType => HeaderType.Lobby;

    /// <summary>Lifts the header above the popup that is shown.</summary>
    public void OverrideSorting(bool isOverriding) => Node.SortingOrder = isOverriding ? AbovePopups : null;

    public override void OpenSettings()
    {
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
        _menu.Show();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add<string?>(Bg.M.player, nameof(PlayerModel.onNicknameUpdate), ShowName);
        ShowName(Bg.M.player.nickname);
    }

    private void ShowName(string? name) =>
        _nameTxt.text = Bg.M.player.HasNickname() ? RichText.Escape(name!) : Bg.M.text.GetText("header guest name");
}
