using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Game;

/// <summary>The trays for the checkers that both sides have borne off.</summary>
public class BearingView : BgViewBehaviour
{
    [FromView]
    private readonly Panel _highlight = null!;

    [FromView]
    private readonly BearingPlayerView _bottom = null!;
    public BearingPlayerView bottom => _bottom;

    [FromView]
    private readonly BearingPlayerView _top = null!;
    public BearingPlayerView top => _top;

    public BearingPlayerView player => bottom;

    public BearingPlayerView opponent => top;

    public BearingPlayerView white => OfColor(BgColor.White);

    public BearingPlayerView black => OfColor(BgColor.Black);

    public BearingPlayerView OfColor(BgColor color) => color == Bg.M.game.playerColor ? bottom : top;

    /// <summary>Shows the checkers that the game's model has in the trays.</summary>
    public void Refresh()
    {
        foreach (var color in new[] { BgColor.White, BgColor.Black })
            OfColor(color).SetCheckers(Bg.M.game.checkers.ElementAtOrDefault(GameModel.TrayOf(color)));
    }

    public void UndoTurn() => Refresh();

    public void SyncView() => Refresh();

    /// <summary>Shows or hides the light around the player's tray, into which a checker may be borne off.</summary>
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
