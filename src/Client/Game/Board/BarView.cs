namespace Kestrune.Client.Game;

/// <summary>The bar between the halves of the board, with the hit checkers of both sides.</summary>
public class BarView : BgViewBehaviour
{
    [field: FromView]
    public BarSingleView bottom { get; } = null!;

    [field: FromView]
    public BarSingleView top { get; } = null!;

    public BarSingleView player => bottom;

    public BarSingleView opponent => top;

    public BarSingleView white => OfColor(BgColor.White);

    public BarSingleView black => OfColor(BgColor.Black);

    public GameModel game => Bg.M.game;

    public BgColor playerColor => game.playerColor;

    public BarSingleView OfColor(BgColor color) => color == playerColor ? bottom : top;

    /// <summary>Shows what the model says.</summary>
    public void Refresh()
    {
        foreach (var color in new[] { BgColor.White, BgColor.Black })
            OfColor(color).SetCheckers(game.checkers.ElementAtOrDefault(GameModel.BarOf(color)));
    }

    public void UndoTurn() => Refresh();

    public void SyncView() => Refresh();
}
