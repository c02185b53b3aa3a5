using System.Globalization;
using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Features.Quests;

/// <summary>The great prize at the end of a quest: dice, a board or packs.</summary>
public sealed class QuestBigGoods : BgViewBehaviour, IModelReceiver<QuestModel>
{
    [FromView]
    private readonly Panel _firstDie = null!,
        _secondDie = null!,
        _board = null!;

    [FromView]
    private readonly MultiImage _pack = null!;

    [FromView]
    private readonly Label _count = null!;

    public void SetModel(QuestModel model)
    {
        var goods = model.questStages.LastOrDefault()?.goods;
        var (type, id) = goods.ResolveBigGoodsType();
        _count.Text = goods.FindBigGood() is { Quantity: > 1 } several ? $"x{several.Quantity}" : "";
        _firstDie.Node.Active = _secondDie.Node.Active = type == BigGoodsType.Dice;
        _board.Node.Active = type == BigGoodsType.Board;
        _pack.Node.Active = type == BigGoodsType.Card;
        switch (type)
        {
            case BigGoodsType.Dice:
                var die = Die.OfSkin(Number(id));
                (_firstDie.Painter, _secondDie.Painter) = (
                    new DiePainter(die, 6) { Turn = -9 },
                    new DiePainter(die, 6) { Turn = 12 }
                );
                break;
            case BigGoodsType.Board:
                _board.Painter = new BoardPainter(BoardLook.Of(Number(id)).Board);
                break;
            case BigGoodsType.Card:
                _pack.SetSprite(id);
                break;
        }
    }

    private static int Number(string id) => int.Parse(id, CultureInfo.InvariantCulture);
}
