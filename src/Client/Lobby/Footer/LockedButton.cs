using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>A thing that opens to the player at a certain level and says which one until then.</summary>
public class LockedButton : BgViewBehaviour
{
    public const string TEXT_KEY_LOCKED_LEVEL_TEXT = "Locked Button Level Prefix";

    private const float PaleFace = 0.6f;
    private static readonly SKPoint AboveTheChip = new(0, -14);
    private static readonly SKColor PaleName = Css.Color("#cdbba6");

    [FromView]
    private readonly Node _lockContainer = null!;

    [FromView(Optional = true)]
    private readonly TextField? _lockText = null;

    /// <summary>Lies over the thing while it is closed.</summary>
    [FromView]
    private readonly Button _lockTapButton = null!;

    [FromView]
    private readonly Node _hint = null!;

    [FromView]
    private readonly TextField _label = null!;

    /// <summary>The thing itself, pale while it is closed.</summary>
    [FromView]
    private readonly Node _face = null!;

    [FromView(Optional = true)]
    private readonly Picture? _icon = null;

    /// <summary>Stands there as long as there is no picture.</summary>
    [FromView(Optional = true)]
    private readonly Node? _drawing = null;

    private string _explanation = "";

    public Button btn => Node.Get<Button>()!;

    /// <summary>The thing makes room for a chip below it.</summary>
    public bool hasChip
    {
        set => _face.Offset = value ? AboveTheChip : default;
    }

    public Sprite picture
    {
        set
        {
            _icon!.Sprite = value;
            _drawing?.Active = false;
        }
    }

    /// <returns>Whether the player has reached the level.</returns>
    public bool Initialize(string btnText, int levelNeeded, Action? onClick)
    {
        if (btnText != "")
            _label.SetTextMapping(btnText);
        var isLocked = Bg.M.player.level < levelNeeded;
        SetClosed(isLocked);
        if (isLocked)
        {
            _lockText?.SetTextMapping(TEXT_KEY_LOCKED_LEVEL_TEXT, levelNeeded);
            _explanation = string.Format(Bg.M.text.GetText("table unlocks at level"), levelNeeded);
            return false;
        }
        RemoveListeners();
        if (onClick != null)
            listeners.Add(btn.OnClick, onClick);
        return true;
    }

    /// <summary>The player has the level, but there is nothing behind the thing yet.</summary>
    public void CloseForNow()
    {
        SetClosed(true);
        _lockText?.SetTextMapping("COMING SOON");
        _explanation = Bg.M.text.GetText("shelf opens soon");
    }

    protected override void Init()
    {
        base.Init();
        _lockTapButton.OnClick.Add(Explain);
    }

    private void SetClosed(bool isClosed)
    {
        _lockContainer.Active = _lockTapButton.Node.Active = isClosed;
        btn.Interactable = !isClosed;
        _face.Alpha = isClosed ? PaleFace : 1;
        hasChip = isClosed;
        _label.fontColor = isClosed ? PaleName : Tone.Ivory;
    }

    private void Explain() =>
        Bg.C.tooltipBase.ShowTooltip(
            "",
            _explanation,
            _hint,
            new ToolTipBase.TooltipConfig { timeToShow = 5, isClickClose = true }
        );
}
