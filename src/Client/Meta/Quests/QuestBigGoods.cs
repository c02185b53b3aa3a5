/*
 * Draws the dice or the board found among the goods of a quest's last stage, and hides the panels
 * of whichever is missing. SetModel does all of it at once.
 */
using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Meta;

/// <summary>The dice or the board at the end of a quest.</summary>
public sealed class QuestBigGoods : BgViewBehaviour, IModelReceiver<QuestModel>
{
    [FromView]
    private readonly Panel _firstDie = null!,
        _secondDie = null!,
        _board = null!;

    public void SetModel(QuestModel model)
    {
        // A quest without stages, or a last stage without goods, gives null here, and all three
        // panels are hidden.
        var goods = model.questStages.LastOrDefault()?.goods;
        var (dice, board) = (goods?.GetGood<GoodDice>(), goods?.GetGood<GoodBoard>());
        _firstDie.Node.Active = _secondDie.Node.Active = dice != null;
        _board.Node.Active = board != null;
        if (dice != null)
        {
            var die = Die.OfSkin(dice.ID);
            (_firstDie.Painter, _secondDie.Painter) = (
                new DiePainter(die, 6) { Turn = -9 },
                new DiePainter(die, 6) { Turn = 12 }
            );
        }
        if (board != null)
            _board.Painter = new BoardPainter(BoardLook.Of(board.ID).Board);
    }
}
