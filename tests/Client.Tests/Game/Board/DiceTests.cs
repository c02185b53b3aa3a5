/*
 * Puts dice into the static Bg.M.game or the table, lets the board's DiceView show or throw them,
 * and reads rings, values, skins and callbacks. ShowImmediately is enough to read the looks, while
 * a throw needs the client to run until its callbacks come. The opening is driven by
 * FirstTurnLotteryView, which takes its throws from fullDiceArr. The last tests create the panel
 * for choosing dice and the rising number from templates, beside the board.
 */
namespace Kestrune.Client.Tests.Game;

/// <summary>Dice on the board: throws, the rings that mark them as unplayed, and their looks.</summary>
public sealed class DiceTests
{
    [Theory]
    // The rings that shine (die 1, die 2, then their outer rings), and which dice are dark.
    [InlineData("4 4 4 4", "1111 --")]
    [InlineData("4 4 4", "1110 -x")]
    [InlineData("4", "1000 xx")]
    [InlineData("5 3", "1100 --")]
    [InlineData("5", "1000 -x")]
    [InlineData("3", "0100 x-")]
    [InlineData("", "0000 xx")]
    public void Rings_tell_what_is_still_to_be_played(string left, string expected)
    {
        using var table = new Table("white " + Table.Opening, "5 3");
        // What was thrown is worked out from what is left: a 4 means the double, anything else,
        // even nothing, means 5 3.
        Bg.M.game.dices = left.Contains('4') ? [4, 4] : [5, 3];
        Bg.M.game.validDices = [.. left.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
        table.Board.dice.ShowImmediately();
        Assert.Equal(expected, Look(table.Board.dice));

        Bg.M.game.turnColor = BgColor.Black;
        table.Board.dice.ShowImmediately();
        // On the opponent's turn no ring shines, but used dice stay dark: "1110 -x" becomes "0000
        // -x".
        Assert.Equal("0000 " + expected[^2..], Look(table.Board.dice));
    }

    [Fact]
    public void A_throw_calls_back_once_it_lies()
    {
        using var table = new Table("white " + Table.Opening, "6 2");
        var calls = new List<string>();
        table.Board.dice.SetOnRollAnimationCompleteCallback(() => calls.Add("callback"));
        table.Board.dice.onRollAnimationEnd += () => calls.Add("event");
        table.Board.dice.Roll();
        table.Client.Run(0.5);
        // Half a second is too short for the throw to end; after a whole one, both calls must have
        // come, the callback before the event.
        Assert.Empty(calls);
        table.Client.Run(0.5);
        Assert.Equal(["callback", "event"], calls);
        // Two more seconds show that neither is called a second time.
        table.Client.Run(2);
        table.Check();
        Assert.Equal(2, calls.Count);
    }

    [Fact]
    public void The_opening_throw_is_repeated_until_it_decides()
    {
        using var table = new Table("black " + Table.Opening, "5 2");
        // The first pair is a tie, so the second has to be thrown. It is stored as 2, 5, but black
        // is the player here and must see 5 on the first die.
        Bg.M.game.fullDiceArr =
        [
            [3, 3],
            [2, 5],
        ];
        var lottery = table.Board.Node.Find<FirstTurnLotteryView>()!;
        var (thrown, isDone) = (new List<(int, int)>(), false);
        // The event comes at the end of each throw, so the list also holds the tie.
        table.Board.dice.onRollAnimationEnd += () =>
            thrown.Add((table.Board.dice.die1.finalDiceImage.Value, table.Board.dice.die2.finalDiceImage.Value));
        lottery.SetStartTurnCompleteCallback(() => isDone = true);
        lottery.StartRoll();
        Assert.True(table.Client.Stage.RunUntil(() => isDone, most: 6));
        // The player's die is the first one, whatever the player's colour.
        Assert.Equal([(3, 3), (5, 2)], thrown);
        table.Client.Save("lottery");
        table.Check();
    }

    [Theory]
    [InlineData(Table.Opening)]
    [InlineData("24:1 23:1 22:1 1:-1 2:-1 3:-1")]
    public void The_notice_of_a_tie_lies_on_the_card_of_the_opening(string position)
    {
        using var table = new Table("black " + position, "5 2");
        Bg.M.game.fullDiceArr =
        [
            [3, 3],
            [2, 5],
        ];
        table.Board.Node.Find<FirstTurnLotteryView>()!.StartRoll();
        Assert.True(table.Client.Stage.RunUntil(() => Bg.C.popups.activePopup is StartGameTurnPopup, most: 6));
        table.Client.Run(0.4);
        table.Client.Save("tie");
        var card = table.Board.opening.Node.Descendant("card")!;
        // Measured in the card's own coordinates, so the ranges below don't depend on where the
        // board places the card.
        var place = card.FromWorld(Bg.C.popups.activePopup!.Node.WorldCenter);
        Assert.InRange(place.X, 100, 234);
        Assert.InRange(place.Y, 30, 102);
    }

    [Fact]
    public void Each_side_throws_the_dice_it_has_chosen()
    {
        using var table = new Table("white " + Table.Opening, "5 2");
        var dice = table.Board.dice;
        // The skin goes to the side whose turn it is: red to white here and blue to black below.
        // Showing the dice again after a change of turn brings back that side's skin.
        dice.SetDiceSkinId(DiceModel.DICE_SKIN_RED);
        Bg.M.game.turnColor = BgColor.Black;
        dice.SetDiceSkinId(DiceModel.DICE_SKIN_BLUE);
        dice.ShowImmediately();
        table.Client.Run();
        Assert.Equal(DiceModel.DICE_SKIN_BLUE, dice.GetDiceInfo().currentDice);
        Bg.M.game.turnColor = BgColor.White;
        dice.ShowImmediately();
        table.Client.Run();
        table.Client.Save("dice-red");
        Assert.Equal(DiceModel.DICE_SKIN_RED, dice.GetDiceInfo().currentDice);

        // A look that doesn't exist leaves the dice as they are.
        dice.SetDiceSkinId(77);
        dice.ShowImmediately();
        Assert.Equal(DiceModel.DICE_SKIN_RED, dice.GetDiceInfo().currentDice);
    }

    /// <summary>
    /// Someone with a single skin still sees two items. The width grows by 160 for each item, 320
    /// for two and 480 for three, but five items get 560 instead of 800.
    /// </summary>
    [Theory]
    [InlineData(1, 2, 320)]
    [InlineData(3, 3, 480)]
    [InlineData(5, 5, 560)]
    public void The_player_chooses_among_his_dice(int owned, int items, float width)
    {
        using var table = new Table("white " + Table.Opening, "5 2");
        Bg.M.trophies.dice = [.. Enumerable.Range(0, owned).Select(id => new DiceModel { id = id })];
        var panel = BgAssetsCollection
            .shipped.Template("diceSelection")!
            .Create<DiceSelectionPanelView>(Bg.V.backLayer);
        panel.Node.At(300, 500, 52, 50);
        table.Client.Run();
        table.Client.Click(panel.Node.Descendant("diceButton")!);
        table.Client.Run(0.5);
        table.Client.Save($"dice-panel-{owned}");
        Assert.Equal(items, panel.Node.Find<ScrollView>()!.Content.Children.Count);
        Assert.Equal(width, panel.Node.Descendant("diceSelectWidthRect")!.Width);
        // With one skin there is no second one to choose, so the rest is for the larger sets.
        if (owned == 1)
            return;
        table.Client.Click(panel.Node.FindAll<SelectDiceView>()[1].Node.Descendant("selectButton")!);
        // Choosing a skin also closes the list.
        Assert.False(panel.Node.Child("container")!.Active);
        table.Check();
    }

    [Fact]
    public void A_number_rises_from_the_dice_and_is_gone()
    {
        using var table = new Table("white " + Table.Opening, "5 2");
        table.Board.dice.ShowImmediately();
        var sum = BgAssetsCollection.shipped.Template("diceSum")!.Create<DiceSumIndicatorView>(Bg.V.backLayer);
        sum.Node.WorldPosition = table.Board.dice.die1.Node.WorldPosition;
        sum.InitIndicator("+7", BgAssetsCollection.shipped.Sprite("star"));
        table.Client.Run(0.4);
        table.Client.Save("dice-sum");
        Assert.False(sum.IsDestroyed);
        table.Client.Run(1);
        // Nothing here removes the number: it must destroy itself between 0.4 and 1.4 seconds
        // after it was started.
        Assert.True(sum.IsDestroyed);
        table.Check();
    }

    /// <summary>
    /// Writes the looks as text, a 1 for each lit ring and an x for each used die: "1000 -x" means
    /// that only the first ring shines and the second die is dark.
    /// </summary>
    private static string Look(DiceView dice) =>
        string.Concat(dice.currentHighlightImages.Select(ring => ring.Node.Active ? '1' : '0'))
        + " "
        + string.Concat(new[] { dice.die1, dice.die2 }.Select(die => die.finalDiceImage.Used > 0 ? 'x' : '-'));
}
