using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>A button that opens to the player at a certain level and says which one until then.</summary>
public class LockedButton : BgViewBehaviour
{
    public const string TEXT_KEY_LOCKED_LEVEL_TEXT = "Locked Button Level Prefix";

    private const float PaleFace = 0.6f;
    private static readonly SKPoint AboveTheLock = new(0, -14);
    private static readonly SKColor PaleName = Css.Color("#cdbba6");

    [FromView]
    private readonly Node _lockContainer = null!;

    [FromView(Optional = true)]
    private readonly TextField? _lockText = null;

    [FromView]
    private readonly TextField _label = null!;

    /// <summary>The thing itself, pale while it is closed.</summary>
    [FromView]
    private readonly Node _face = null!;

    public Button btn => Node.Get<Button>()!;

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
            return false;
        }
        RemoveListeners();
        if (onClick != null)
            listeners.Add(btn.OnClick, onClick);
        return true;
    }

    /// <summary>Says another word in the place of the level, such as that the feature comes soon.</summary>
    public void Close(string textKey)
    {
        SetClosed(true);
        _lockText?.SetTextMapping(textKey);
    }

    private void SetClosed(bool isClosed)
    {
        _lockContainer.Active = isClosed;
        btn.Interactable = !isClosed;
        _face.Alpha = isClosed ? PaleFace : 1;
        _face.Offset = isClosed ? AboveTheLock : default;
        _label.fontColor = isClosed ? PaleName : Tone.Ivory;
    }
}
