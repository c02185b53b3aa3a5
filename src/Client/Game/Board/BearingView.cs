using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Game;

/// <summary>The trays for the checkers that both sides have borne off.</summary>
public class BearingView : BgViewBehaviour
{
    [FromView]
    private BearingPlayerView _bottom = null!;

    [FromView]
    private BearingPlayerView _top = null!;

    [FromView]
    private Panel _highlight = null!;

    public BearingPlayerView bottom => _bottom;

    public BearingPlayerView top => _top;

    public BearingPlayerView player => _bottom;

    public BearingPlayerView opponent => _top;

    public BearingPlayerView white => OfColor(BgColor.White);

    public BearingPlayerView black => OfColor(BgColor.Black);

    public BearingPlayerView OfColor(BgColor color) => color == Bg.M.game.playerColor ? _bottom : _top;

    /// <summary>Shows what the model says.</summary>
    public void Refresh()
    {
        var checkers = Bg.M.game.checkers;
        white.SetCheckers(checkers.ElementAtOrDefault(GameModel.BEARING_IDX));
        black.SetCheckers(checkers.ElementAtOrDefault(GameModel.BEARING_IDX + 1));
    }

    public void UndoTurn() => Refresh();

    public void SyncView() => Refresh();

    /// <summary>Tells that the checker at hand may be borne off.</summary>
    public void ToggleHighlight(bool isOn) => _highlight.Node.Active = isOn;

    protected override void Init()
    {
        base.Init();
        _highlight.Painter = new TrayGlowPainter();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        ToggleHighlight(false);
    }
}
