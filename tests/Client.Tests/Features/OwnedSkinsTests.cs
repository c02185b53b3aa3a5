/*
 * Checks that a board and dice which the client lacks at first are fetched from the server once
 * the player owns them, and are then used in a game. The other test gives nothing away: it only
 * creates a trophy view for the same dice and waits for its picture to be painted.
 */
using Kestrune.Client.Game.Art;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>A board and dice that don't come with the client, but from the server.</summary>
public sealed class OwnedSkinsTests : FeatureJourney
{
    private const int Board = 9;
    private const int Dice = 6;

    [Fact]
    public void What_came_after_the_client_is_fetched_when_somebody_owns_it()
    {
        // Both must be missing here, or the wait below would pass without anything having been
        // fetched.
        Assert.False(BoardLook.Has(Board) || Die.HasSkin(Dice));
        var player = Bg.M.player.user_id;
        Room.Keep(work =>
        {
            new Belongings(work, player).Give([new Good(Good.Board, 1, Board), new Good(Good.Dice, 1, Dice)]);
            return true;
        });
        Await(() => BoardLook.Has(Board) && Die.HasSkin(Dice));
        Assert.Equal("board_9", BoardLook.Of(Board).Board.Name);

        Bg.C.comms.Send(BgMessages.Create<SetFavoredBoardCommand>(Board));
        Bg.C.comms.Send(BgMessages.Create<SetFavoredDiceCommand>(Dice));
        // The choice is confirmed before the player sits down, so that the game begins with this
        // board and these dice.
        Await(() => Bg.M.player is { selectedBoardId: Board, diceSkinId: Dice });
        Room.First.SitDown(Bg.M.lobby.rooms[0].tables[0].id);
        Await(() => Bg.V.game is { isDisplayed: true } && Bg.M.game.isPlayersTurn && Bg.M.game.dices.Count > 0);
        Await(() => Bg.V.game!.dice.GetColoredDice(Dice) is { isDisplayed: true });
        Assert.Same(BoardLook.Of(Board), BoardLook.Current);
    }

    /// <summary>The leagues show the dice as a prize before anybody has won them.</summary>
    [Fact]
    public void Dice_that_came_after_the_client_have_a_picture()
    {
        var dice = DiceTrophyView.Create(Dice, DiceTrophyView.ViewType.Trophy, Bg.V.backLayer);
        Await(() => dice.Node.Descendant("diceImage")!.Get<Picture>()!.Sprite is PaintedSprite);
    }
}
