using Kestrune.LocalServer;
using SkiaSharp;
using Board = Kestrune.LocalServer.Board;

namespace Kestrune.Client.Tests.Game;

/// <summary>Plays with a whole client: presses its buttons, and moves checkers as the rules allow.</summary>
internal sealed class Seat(WholeClient client)
{
    private readonly LegalMoves _legal = new();
    private readonly Queue<(Board Before, Step Step)> _plan = [];

    /// <summary>How many more doubles this player offers instead of rolling.</summary>
    public int Doubles { get; set; }

    /// <summary>The button with which this player answers the opponent's doubles.</summary>
    public string Answer { get; set; } = "acceptButton";

    /// <summary>How many doubles this player has answered.</summary>
    public int Answers { get; private set; }

    public int Steps { get; private set; }

    public WholeClient Client => client;

    /// <summary>Whether the player's window is minimised, so that it runs no frames.</summary>
    public bool IsMinimised => client.Stage.Scene.IsPaused;

    private static GameModel Game => Bg.M.game;

    private static Side Side => Game.playerColor == BgColor.White ? Side.White : Side.Black;

    public void SitDown(int tableId)
    {
        client.Stage.Scene.MakeCurrent();
        // The lobby doesn't hold the tables of rooms that stand under "Variants".
        var type = Bg.M.lobby.GetTableById(tableId)?.gameType;
        Bg.C.tables.OnPlayClick(0, tableId, type, true, OpenTableRequestOrigin.Lobby);
    }

    /// <summary>Does the next thing that the game's screen asks for, if there is any.</summary>
    public void Act()
    {
        if (Bg.V.game is not { isDisplayed: true } view || Bg.M.game.showEndGame)
            return;
        if (Bg.C.popups.activePopup is { } popup)
        {
            if (popup is DoubleRequestPopupBase { isLeaving: false } && Press(popup.Node, Answer))
                Answers++;
            // The popup about a new level comes before the game's result.
            else if (popup is LevelUpLobbyPopup { isLeaving: false, isDisplayed: true })
                popup.OnCloseClick();
            return;
        }
        if (!Game.isPlayersTurn || Bg.C.popups.IsBlockingInteraction)
            return;
        var buttons = view.buttons.Node;
        if (Doubles > 0 && Press(buttons, "doubleButton"))
            Doubles--;
        else if (!Press(buttons, "rollButton") && !Press(buttons, "doneButton") && view.board.controller.isInteractable)
            Move(view);
    }

    public static bool Press(Node view, string name)
    {
        var button = view.Descendant(name)?.Get<Button>();
        if (button is not { IsUsable: true, IgnoresClicks: false } || !IsMetByPointer(button.Node))
            return false;
        button.Click();
        return true;
    }

    private static bool IsMetByPointer(Node? node) =>
        node == null || (node is { Active: true, Hittable: true } && IsMetByPointer(node.Parent));

    private void Move(GameView view)
    {
        if (!Game.HasValidMoves() || view.board.controller.isDragging)
            return;
        var board = BoardCounts.Read([.. Game.checkers], Side);
        if (_plan.Count == 0 || !_plan.Peek().Before.Equals(board))
            Plan(board);
        if (!_plan.TryDequeue(out var next))
            return;
        Bg.M.tapMethod.isSingleTap = false;
        var step = next.Step;
        var from =
            step.From == Checkers.Bar ? view.bar.bottom.area : view.board.GetTriangle(Side.Point(step.From))!.area;
        var to = step.To == Checkers.Off ? view.bearing.bottom.area : view.board.GetTriangle(Side.Point(step.To))!.area;
        Tap(from.GetElementPosition(from.elementCount - 1));
        Tap(to.container.WorldCenter);
        Steps++;
        client.Stage.Run(0.4);
    }

    private void Plan(Board board)
    {
        _plan.Clear();
        if (Game.undoDices.Count > 0)
        {
            // Some steps of this turn were already played before the connection was lost.
            if (Longest(board, [.. Game.validDices]) is { Count: > 0 } rest)
                _plan.Enqueue((board, rest[0]));
            return;
        }
        var moves = _legal.Find(board, new Roll(Game.dices[0], Game.dices[1]));
        if (moves.Count == 0)
            return;
        foreach (var step in moves[0].Steps.ToArray())
        {
            _plan.Enqueue((board, step));
            board = board.After(step.From, step.Die);
        }
    }

    /// <summary>Finds the steps that use as many of the given dice as possible.</summary>
    private static List<Step> Longest(Board board, List<int> dice)
    {
        var longest = new List<Step>();
        foreach (var die in dice.Distinct())
        {
            var left = new List<int>(dice);
            left.Remove(die);
            for (var from = Checkers.Bar; from > 0; from--)
                if (board.Allows(from, die) && Longest(board.After(from, die), left) is var rest)
                    if (rest.Count >= longest.Count)
                        longest = [new Step((byte)from, (byte)die), .. rest];
        }
        return longest;
    }

    public void Tap(SKPoint place)
    {
        var pointer = client.Stage.Scene.System<Pointer>();
        pointer.Move(place);
        client.Stage.Run();
        pointer.Press(place);
        client.Stage.Run();
        pointer.Release(place);
        client.Stage.Run();
    }
}
