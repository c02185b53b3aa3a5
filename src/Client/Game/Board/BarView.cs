namespace Kestrune.Client.Game;

/// <summary>The bar between the halves of the board, with the hit checkers of both sides.</summary>
public class BarView : BgViewBehaviour
{
    [FromView]
    private readonly BarSingleView _bottom = null!;
    public BarSingleView bottom => _bottom;

    [FromView]
    private readonly BarSingleView _top = null!;
    public BarSingleView top => _top;

    public BarSingleView player => bottom;

    public BarSingleView opponent => top;

    public BarSingleView white => OfColor(BgColor.White);

    public BarSingleView black => OfColor(BgColor.Black);

    public GameModel game => Bg.M.game;

    public BgColor playerColor => game.playerColor;

    public BarSingleView OfColor(BgColor color) => color == playerColor ? bottom : top;

    /// <summary>Shows the checkers that the game's model has on the bar.</summary>
    public void Refresh()
    {
        foreach (var color in new[] { BgColor.White, BgColor.Black })
            OfColor(color).SetCheckers(game.checkers.ElementAtOrDefault(GameModel.BarOf(color)));
    }

    public void UndoTurn() => Refresh();

    public void SyncView() => Refresh();
}
