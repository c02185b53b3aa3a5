namespace Kestrune.Client.Lobby;

/// <summary>The header of the lobby.</summary>
public class HeaderView : HeaderViewBase
{
    private const int AbovePopups = 1;

    [FromView]
    private readonly TextField _nameTxt = null!;

    public override HeaderType headerType => HeaderType.Lobby;

    /// <summary>Lifts the header above the popup that is shown.</summary>
    public void OverrideSorting(bool isOverriding) => Node.SortingOrder = isOverriding ? AbovePopups : null;

    protected override void OnAdded()
    {
        base.OnAdded();
        var player = Bg.M.player;
        _nameTxt.text = player.HasNickname()
            ? RichText.Escape(player.nickname!)
            : Bg.M.text.GetText("header guest name");
    }
}
