namespace Kestrune.Client.Lobby;

/// <summary>
/// A button for something that opens at a certain level. Until then the button is shown in less light, names the level,
/// and explains it when clicked.
/// </summary>
public class LockedButton : BgViewBehaviour
{
    public const string TEXT_KEY_LOCKED_LEVEL_TEXT = "Locked Button Level Prefix";

    [FromView]
    private readonly TextField _lockText = null!;

    [FromView]
    private readonly Node _hint = null!;

    [FromView]
    private readonly TextField _label = null!;

    [FromView]
    private readonly Awakening _thing = null!;

    [FromView(Optional = true)]
    private readonly Picture? _icon = null;

    /// <summary>The drawing that the button shows until it is given a picture.</summary>
    [FromView(Optional = true)]
    private readonly Node? _drawing = null;

    private string _explanation = "";
    private Daylight _dusk = Daylight.Next;

    public Button btn => Node.Get<Button>()!;

    /// <summary>
    /// Whether the button only explains when it opens, because the player's level is too low or the feature doesn't run
    /// yet.
    /// </summary>
    public bool isClosed { get; private set; }

    public Sprite picture
    {
        set
        {
            _icon!.Sprite = value;
            _drawing?.Active = false;
        }
    }

    /// <summary>Whether other buttons open before this one. It is then shown in less light.</summary>
    public bool isLater
    {
        set
        {
            _dusk = value ? Daylight.Later : Daylight.Next;
            ShowLight();
        }
    }

    /// <returns>Whether the player has reached the level.</returns>
    public bool Initialize(string btnText, int levelNeeded, Action? onClick)
    {
        if (btnText != "")
            _label.SetTextMapping(btnText);
        var isLocked = Bg.M.player.level < levelNeeded;
        RemoveListeners();
        SetClosed(isLocked);
        if (isLocked)
        {
            _lockText.SetTextMapping(TEXT_KEY_LOCKED_LEVEL_TEXT, levelNeeded);
            _explanation = string.Format(Bg.M.text.GetText("table unlocks at level"), levelNeeded);
        }
        else if (onClick != null)
            listeners.Add(btn.OnClick, onClick);
        return !isLocked;
    }

    /// <summary>Closes the button for a player who has reached the level, since the feature doesn't run yet.</summary>
    public void CloseForNow()
    {
        RemoveListeners();
        SetClosed(true);
        _lockText.SetTextMapping("place soon");
        _explanation = Bg.M.text.GetText("shelf opens soon");
    }

    private void SetClosed(bool isClosed)
    {
        var wasClosed = this.isClosed;
        this.isClosed = isClosed;
        _lockText.text = "";
        ShowLight(isNews: wasClosed && !isClosed);
        if (isClosed)
            listeners.Add(btn.OnClick, Explain);
    }

    private void ShowLight(bool isNews = false)
    {
        _thing.Show(isClosed ? _dusk : Daylight.Full, isNews);
        _label.fontColor = _thing.NameColor;
    }

    private void Explain() =>
        Bg.C.tooltipBase.ShowTooltip(
            "",
            _explanation,
            _hint,
            new ToolTipBase.TooltipConfig { timeToShow = 5, isClickClose = true }
        );
}
