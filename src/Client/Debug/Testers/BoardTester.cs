namespace Kestrune.Client.Debug;

/// <summary>Has the server put the running game into another position, and decide the dice.</summary>
[CheatClass("Board")]
public sealed class BoardTester : FeatureTester<BoardTester>
{
    private const int WhiteWins = 100;
    private const int BlackWins = 200;
    private const int Custom = 1000;
    private const int DiceOnly = 2000;

    private BoardBuilder? _builder;

    /// <summary>Each of these is over with the winner's next move.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SetWinBoard() => SendCommand(WhiteWins);

    [CheatMethod(ClosesPanel = true)]
    public static void SetWinGammonBoard() => SendCommand(WhiteWins + 1);

    [CheatMethod(ClosesPanel = true)]
    public static void SetWinBackgammonBoard() => SendCommand(WhiteWins + 2);

    /// <summary>The player is far ahead, with some turns to go.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SetWinningBoard() => SendCommand(WhiteWins + 3);

    [CheatMethod(ClosesPanel = true)]
    public static void SetLoseBoard() => SendCommand(BlackWins);

    [CheatMethod(ClosesPanel = true)]
    public static void SetLoseGammonBoard() => SendCommand(BlackWins + 1);

    [CheatMethod(ClosesPanel = true)]
    public static void SetLoseBackgammonBoard() => SendCommand(BlackWins + 2);

    /// <summary>Whoever throws next throws these.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SetNextDice(int first, int second) =>
        Send(DiceOnly, false, QuillmarMessages.Group(first, second));

    /// <summary>The same, and they are thrown at once.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SetCustomDice(int first, int second) =>
        Send(DiceOnly, true, QuillmarMessages.Group(first, second));

    /// <summary>Shows these dice here alone; the server doesn't know of them.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void OverrideDice(int first, int second)
    {
        var game = Bg.M.game;
        (game.dices, game.validDices, game.undoDices) = ([first, second], [first, second], []);
        Bg.V.game?.ShowDices(false);
    }

    /// <summary>The player's turns are played for him, game after game, until this is pressed again.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void PlayByItself() => AutoPlayer.Toggle();

    /// <summary>Lets the checkers of the running game be dragged anywhere.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void BuildBoard()
    {
        if (Bg.V.game is { } game && _builder is not { IsDestroyed: false })
            _builder = BoardBuilder.Create(game.board);
    }

    /// <summary>A position to begin with; <see cref="BuildBoard"/> changes it further.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SetBoard(QABoard board) => SetCustomBoard(QABoards.Find(board));

    /// <param name="checkers">28 numbers as <see cref="LogBoard"/> writes them; white's are above 0.</param>
    [CheatMethod(ClosesPanel = true)]
    public static void SetCustomBoard(int[] checkers) => Send(Custom, checkers);

    [CheatMethod]
    public static void LogBoard() => Bg.Report(string.Join(',', Bg.M.game.checkers));

    /// <summary>Writes down from now on which moves the rules allow, whenever that changes in the running game.</summary>
    [CheatMethod]
    public static void MonitorRules()
    {
        var rules = Bg.C.rules;
        rules.onValidMovesUpdated += moves =>
            Bg.Report(
                $"Valid Moves Updated:{string.Join(',', moves)} Complex:{string.Join(',', rules.complexMoves)}"
                    + $" availabel:{rules.movesAvailible}"
            );
    }

    /// <param name="id">For a player with white checkers; for black the sides change.</param>
    private static void SendCommand(int id)
    {
        if (Bg.M.game.playerColor == BgColor.Black)
            id += id < BlackWins ? BlackWins - WhiteWins : WhiteWins - BlackWins;
        Send(id);
    }

    private static void Send(params object?[] values) => Bg.C.comms.Send(BgMessages.Create<SetBoardCommand>(values));
}
