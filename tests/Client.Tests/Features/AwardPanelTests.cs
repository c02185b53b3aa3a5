using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>What a feature shows during a game: its panel, and its marks on the board.</summary>
public sealed class AwardPanelTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<Problem> _problems = [];

    public AwardPanelTests()
    {
        _stage.Scene.Failed += _problems.Add;
        Clients.Open(_stage.Scene);
        DiceBoards.DiceBoardInGame(Bg.V.backLayer);
        _stage.Run(2);
        // In the player's own turn, items won by steps would fly to the panel only when the turn ends.
        Bg.M.game.turnColor = Bg.M.game.opponentColor;
    }

    private int Marks => _stage.Scene.Root.FindAll<InGameLandOnSpotIconView>().Count;

    public void Dispose()
    {
        Assert.Empty(_problems);
        _stage.Dispose();
    }

    /// <summary>The last award may still be flying to the panel when the game ends.</summary>
    [Fact]
    public void Marks_end_with_the_game()
    {
        Assert.Equal(6, Marks);
        Award(GameController.IN_GAME_EVENT_LAND_ON_SPOT, items: 1, balance: 1, "8,11");
        Bg.M.game.onGameEnd.SafeInvoke();
        _stage.Run(3);
        Assert.Equal(0, Marks);
    }

    /// <summary>The opponent's turn may be shorter than the flight, as when no checker can enter from the bar.</summary>
    [Theory]
    [InlineData(5)]
    [InlineData(0.1)]
    public void What_a_turn_has_brought_comes_into_the_tray_when_it_is_over(double opponentsTurn)
    {
        var text = Bg.V.game!.Node.Find<MonopolyPanelView>()!.Node.Find<ProgressBar>()!.txtField!;
        Bg.M.game.turnColor = Bg.M.game.playerColor;
        Award(GameController.IN_GAME_EVENT_LAND_ON_SPOT, items: 2, balance: 2, "8,11");
        _stage.Run(3);
        Assert.Equal((6, "0/27"), (Marks, text.Text));
        Bg.M.game.turnColor = Bg.M.game.opponentColor;
        _stage.Run(opponentsTurn);
        (Bg.M.game.turnColor, Bg.M.game.globalTurnsCount) = (Bg.M.game.playerColor, Bg.M.game.globalTurnsCount + 2);
        Assert.True(_stage.RunUntil(() => Marks == 2, most: 5));
        _stage.Run(2);
        Assert.Equal("2/9", text.Text);
    }

    /// <summary>A lost connection brings the player back into the game, whose screen is new then.</summary>
    [Fact]
    public void What_has_come_into_the_tray_doesnt_come_again_when_the_game_is_resumed()
    {
        var panel = Bg.V.game!.Node.Find<MonopolyPanelView>()!.Node;
        Award(GameController.IN_GAME_EVENT_HIT_OPPONENT, items: 2, balance: 2);
        _stage.Run(3);
        panel.Active = false;
        _stage.Run(0.1);
        panel.Active = true;
        _stage.Run(0.2);
        Assert.DoesNotContain(Bg.V.gameEffectsLayer.Children, node => node.Name == "find");
        Award(GameController.IN_GAME_EVENT_HIT_OPPONENT, items: 1, balance: 3);
        _stage.Run(0.2);
        Assert.Contains(Bg.V.gameEffectsLayer.Children, node => node.Name == "find");
    }

    [Theory]
    [InlineData(GameController.IN_GAME_EVENT_ROLL_DOUBLE, "5,5", 2)]
    [InlineData(GameController.IN_GAME_EVENT_ROLL_DICE_LUCKY, "0,0", 2)]
    [InlineData(GameController.IN_GAME_EVENT_ROLL_DICE_LUCKY, "5,0", 1)]
    // The player may still take back the move that has hit.
    [InlineData(GameController.IN_GAME_EVENT_HIT_OPPONENT, "5,5", 0)]
    public void What_dice_have_brought_comes_from_each_of_them_at_once(int gameEvent, string dice, int sources)
    {
        (Bg.M.game.turnColor, Bg.M.game.dices) = (Bg.M.game.playerColor, [.. dice.Split(',').Select(int.Parse)]);
        Award(gameEvent, items: 2, balance: 2);
        var flights = new Dictionary<Node, List<int>>();
        _stage.RunUntil(
            () =>
            {
                var flight = Bg.V.gameEffectsLayer.Children.FirstOrDefault(node => node.Name == "find");
                if (flight is { Children: [var tail, ..] })
                    flights[flight] = [.. flights.GetValueOrDefault(flight, []), (int)tail.WorldPosition.X];
                return false;
            },
            most: 3
        );
        // In the second frame the tail still lies at the die from which the item comes.
        Assert.Equal(sources, flights.Values.Select(places => places[1]).Distinct().Count());
    }

    [Theory]
    // The dice on the board, and the number that is shown. Most tables bring several items for each pip.
    [InlineData("5,2", "+14")]
    // There are no dice when the player returns to the game before the next throw.
    [InlineData("", null)]
    public void What_a_throw_has_brought_rises_from_the_dice(string dice, string? number)
    {
        (Bg.M.game.turnColor, Bg.M.game.dices) = (
            Bg.M.game.playerColor,
            [.. dice.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)]
        );
        Award(GameController.IN_GAME_EVENT_SUM_DICE, items: 14, balance: 14);
        _stage.Run(0.1);
        Assert.Equal(number, Bg.V.gameEffectsLayer.Find<DiceSumIndicatorView>()?.Node.Find<TextField>()!.text);
        // The picture in the tray is that of what only a full bar brings, so the flight names no number of it.
        var flight = Bg.V.gameEffectsLayer.Children.Single(node => node.Name == "find");
        Assert.All(flight.FindAll<Label>(), count => Assert.Equal("", count.Text));
    }

    [Theory]
    // The items after the first hit of a turn, and after the second. The bar holds nine.
    [InlineData(8, 10)]
    [InlineData(10, 11)]
    public void A_full_bar_is_seen_once(int first, int second)
    {
        var text = Bg.V.game!.Node.Find<MonopolyPanelView>()!.Node.Find<ProgressBar>()!.txtField!;
        Award(GameController.IN_GAME_EVENT_HIT_OPPONENT, first, first);
        Award(GameController.IN_GAME_EVENT_HIT_OPPONENT, second - first, second);
        var seen = new List<string>();
        _stage.RunUntil(
            () =>
            {
                if (seen.LastOrDefault() != text.Text)
                    seen.Add(text.Text);
                return false;
            },
            most: 6
        );
        Assert.Single(seen, "9/9");
        // The bar is emptied at once, and doesn't run back.
        Assert.Equal("0/9", seen[seen.IndexOf("9/9") + 1]);
        Assert.Equal($"{second - 9}/9", seen[^1]);
    }

    private static void Award(int gameEvent, int items, int balance, string points = "8") =>
        Answers.Receive(
            $"Q2{{{Bg.C.monopoly.activePlan!.id},0,{gameEvent},{items},9,{balance},0,{Bg.M.game.gameId},{balance},{{{points}}}}}"
        );
}
