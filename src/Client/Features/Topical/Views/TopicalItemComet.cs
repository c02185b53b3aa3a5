using System.Collections;
using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Features.Topical;

/// <summary>Lets the topical event's items fly from the place on the board where they were won.</summary>
public sealed record TopicalItemComet(Sprite Icon, Template Item) : AwardItemComet(Icon, Item)
{
    private const int Dice = 2;

    /// <summary>Lets the items of an award fly from the place on the board where they were won.</summary>
    public IEnumerator ShowItemsCreation(AwardDataModel award, SKPoint endPosition) =>
        DebugCreateComet(award.gameEvent, endPosition, award.awardedItemsAmount);

    /// <summary>Lets items fly from the bar as after a hit, or from the dice as after a roll.</summary>
    public IEnumerator DebugCreateComet(int gameEvent, SKPoint endPosition, int itemsAmount) =>
        gameEvent switch
        {
            GameController.IN_GAME_EVENT_HIT_OPPONENT => ShowComet_HitOpponent(endPosition, itemsAmount),
            GameController.IN_GAME_EVENT_ROLL_DOUBLE
            or GameController.IN_GAME_EVENT_ROLL_DICE_LUCKY
            or GameController.IN_GAME_EVENT_SUM_DICE => ShowComet_ROLL(endPosition, itemsAmount),
            _ => Enumerable.Empty<object>().GetEnumerator(),
        };

    private IEnumerator ShowComet_HitOpponent(SKPoint endPosition, int itemsAmount) =>
        DeliverHearts([OnBoard(new(BoardGeometry.Bar.MidX, BoardGeometry.Bar.MidY))], endPosition, itemsAmount);

    private IEnumerator ShowComet_ROLL(SKPoint endPosition, int itemsAmount) =>
        DeliverHearts(
            [.. Enumerable.Range(0, Dice).Select(die => OnBoard(BoardGeometry.DieAt(die)))],
            endPosition,
            itemsAmount
        );

    private static SKPoint OnBoard(SKPoint place) => Bg.V.game!.board.Node.ToWorld.MapPoint(place);
}
