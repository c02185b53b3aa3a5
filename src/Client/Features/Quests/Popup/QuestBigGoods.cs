/*
 * Picks the last step's goods and shows exactly the nodes that fit their type; with a type other
 * than these three, all stay hidden. Dice and boards are painted at once with the look at hand. If
 * their skin isn't loaded yet, PopIn shrinks the view to nothing while the skin loads, the look is
 * painted again, and the view grows back.
 */
using System.Globalization;
using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Features.Quests;

/// <summary>Shows the great prize at the end of a quest: dice, a board or packs.</summary>
public sealed class QuestBigGoods : BgViewBehaviour, IModelReceiver<IQuestData>
{
    private const double PopInTime = 0.4;

    [FromView]
    private readonly Panel _firstDie = null!,
        _secondDie = null!,
        _board = null!;

    [FromView]
    private readonly MultiImage _pack = null!;

    /// <summary>The packs behind the first one, when there are several.</summary>
    [FromView]
    private readonly MultiImage[] _morePacks = null!;

    [FromView]
    private readonly Label _count = null!;

    public void SetModel(IQuestData model)
    {
        var goods = model.stepGoods.LastOrDefault();
        var (type, id) = goods.ResolveBigGoodsType();
        // Only quantities above 1 get a label: three packs give "x3", a single one an empty text,
        // which also keeps the extra packs hidden below.
        _count.Text = goods.FindBigGood() is { Quantity: > 1 } several ? $"x{several.Quantity}" : "";
        _firstDie.Node.Active = _secondDie.Node.Active = type == BigGoodsType.Dice;
        _board.Node.Active = type == BigGoodsType.Board;
        _pack.Node.Active = type == BigGoodsType.Card;
        foreach (var pack in _morePacks)
            pack.Node.Active = _pack.Node.Active && _count.Text != "";
        // The id is parsed inside the dice and board cases only, since for cards it is a sprite
        // name and needn't be a number.
        switch (type)
        {
            case BigGoodsType.Dice:
                ShowDice(Number(id));
                // The second ShowDice is needed because the painters made before loading hold the
                // earlier die.
                if (!Die.HasSkin(Number(id)))
                    PopIn(LaterSkins.Current.LoadDice(Number(id)).Then(_ => ShowDice(Number(id))));
                break;
            case BigGoodsType.Board:
                ShowBoard(Number(id));
                if (!BoardLook.Has(Number(id)))
                    PopIn(LaterSkins.Current.LoadBoard(Number(id)).Then(_ => ShowBoard(Number(id))));
                break;
            case BigGoodsType.Card:
                foreach (var pack in _morePacks.Append(_pack))
                    pack.SetSprite(id);
                break;
        }
    }

    /// <summary>Hides the prize until its look has been loaded, or can't be loaded.</summary>
    private void PopIn(IPromise look)
    {
        Node.Scale = default;
        // Finally also runs when loading fails, so the view reappears with the look painted first
        // instead of staying at scale zero.
        look.Finally(() =>
            {
                // Loading can outlast the view, and a destroyed node must not be tweened.
                if (!IsDestroyed)
                    Node.Tween().Scale(1, PopInTime, Ease.OutSine);
            })
            .DoneQuietly();
    }

    private void ShowDice(int id)
    {
        var die = Die.OfSkin(id);
        (_firstDie.Painter, _secondDie.Painter) = (
            new DiePainter(die, 6) { Turn = -9, Reach = 46 },
            new DiePainter(die, 6) { Turn = 12, Reach = 46 }
        );
    }

    private void ShowBoard(int id) => _board.Painter = new BoardPainter(BoardLook.Of(id).Board);

    /// <summary>
    /// Throws when the id isn't a whole number, so dice and board ids must be numeric.
    /// </summary>
    private static int Number(string id) => int.Parse(id, CultureInfo.InvariantCulture);
}
