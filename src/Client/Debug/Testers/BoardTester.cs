namespace Kestrune.Client.Debug;

/// <summary>Cheats for the running game: its position, its dice and its moves.</summary>
[CheatClass("Board")]
public sealed class BoardTester : FeatureTester<BoardTester>
{
    private const int WhiteWins = 100;
    private const int BlackWins = 200;
    private const int Custom = 1000;
    private const int DiceOnly = 2000;

    private BoardBuilder? _builder;

    /// <summary>Sets a position in which the player wins with the next move.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SetWinBoard() => SendCommand(WhiteWins);

    [CheatMethod(ClosesPanel = true)]
    public static void SetWinGammonBoard() => SendCommand(WhiteWins + 1);

    [CheatMethod(ClosesPanel = true)]
    public static void SetWinBackgammonBoard() => SendCommand(WhiteWins + 2);

    /// <summary>Sets a position in which the player is far ahead, with some turns to go.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SetWinningBoard() => SendCommand(WhiteWins + 3);

    [CheatMethod(ClosesPanel = true)]
    public static void SetLoseBoard() => SendCommand(BlackWins);

    [CheatMethod(ClosesPanel = true)]
    public static void SetLoseGammonBoard() => SendCommand(BlackWins + 1);

    [CheatMethod(ClosesPanel = true)]
    public static void SetLoseBackgammonBoard() => SendCommand(BlackWins + 2);

    /// <summary>Sets the dice of the next throw, whether it is the player's or the opponent's.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SetNextDice(int first, int second) =>
        Send(DiceOnly, false, QuillmarMessages.Group(first, second));

    /// <summary>Sets the dice of the next throw, and throws them at once if it is the player's turn to roll.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SetCustomDice(int first, int second) =>
        Send(DiceOnly, true, QuillmarMessages.Group(first, second));

    /// <summary>Shows other dice, without telling the server.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void OverrideDice(int first, int second)
    {
        var game = Bg.M.game;
        (game.dices, game.validDices, game.undoDices) = ([first, second], [first, second], []);
        Bg.V.game?.ShowDices(false);
    }

    /// <summary>Plays the player's turns automatically, game after game, until this cheat is called again.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void PlayByItself() => AutoPlayer.Toggle();

    /// <summary>Lets the checkers of the running game be dragged without regard to the rules.</summary>
    [CheatMethod(ClosesPanel = true)]
    public void BuildBoard()
    {
        if (Bg.V.game is { } game && _builder is not { IsDestroyed: false })
            _builder = BoardBuilder.Create(game.board);
    }

    /// <summary>Sets one of the prepared positions in the running game.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void SetBoard(QABoard board) => SetCustomBoard(QABoards.Find(board));

    /// <param name="checkers">
    /// The numbers of checkers in 28 places, as <see cref="LogBoard"/> writes them. White's are positive.
    /// </param>
    [CheatMethod(ClosesPanel = true)]
    public static void SetCustomBoard(int[] checkers) => Send(Custom, checkers);

    [CheatMethod]
    public static void LogBoard() => Bg.Report(string.Join(',', Bg.M.game.checkers));

    /// <summary>From now on, logs the allowed moves whenever they change.</summary>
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

    /// <param name="id">The id of the position for a player with white checkers. For black, the sides are exchanged.</param>
    private static void SendCommand(int id)
    {
        if (Bg.M.game.playerColor == BgColor.Black)
            id += id < BlackWins ? BlackWins - WhiteWins : WhiteWins - BlackWins;
        Send(id);
    }

    private static void Send(params object?[] values) => Bg.C.comms.Send(BgMessages.Create<SetBoardCommand>(values));
}
