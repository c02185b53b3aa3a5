namespace Kestrune.Client.Game;

/// <summary>The bar between the halves of the board, with the hit checkers of both sides.</summary>
public class BarView : BgViewBehaviour
{
    [FromView]
    private BarSingleView _bottom = null!;

    [FromView]
    private BarSingleView _top = null!;

    public BarSingleView bottom => _bottom;

    public BarSingleView top => _top;

    public BarSingleView player => _bottom;

    public BarSingleView opponent => _top;

    public BarSingleView white => OfColor(BgColor.White);

    public BarSingleView black => OfColor(BgColor.Black);

    public GameModel game => Bg.M.game;

    public BgColor playerColor => game.playerColor;

    public BarSingleView OfColor(BgColor color) => color == playerColor ? _bottom : _top;

    /// <summary>Shows what the model says.</summary>
    public void Refresh()
    {
        white.SetCheckers(game.checkers.ElementAtOrDefault(GameModel.BAR_IDX));
        black.SetCheckers(game.checkers.ElementAtOrDefault(GameModel.BAR_IDX + 1));
    }

    public void UndoTurn() => Refresh();

    public void SyncView() => Refresh();
}
