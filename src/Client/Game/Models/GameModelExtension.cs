namespace Kestrune.Client.Game;

/// <summary>Answers questions about the state of a game, for instance whether the player can double.</summary>
public static class GameModelExtension
{
    /// <summary>Whether the player may double before a throw.</summary>
    public static bool CanDouble(this GameModel game) =>
        game.PlayerCanDoubleBet()
        && (
            Bg.M.gameCollection.tableType.IsTournament()
                ? Bg.M.tournament.IsSeries && game.CanWinMore()
                : game.MaxLossNotReached()
        );

    public static bool PlayerCanDoubleBet(this GameModel game) =>
        game.mayDouble && game.doubleValue < game.maxDoubleValue && game.doubleCubeOwner != game.opponentColor;

    /// <summary>The cube's value before the last double. A player who declines the double loses the game at this value.</summary>
    public static int UndoubledValue(this GameModel game) =>
        game.doubleValue <= game.initialDouble ? 1 : game.doubleValue / 2;

    public static bool MaxLossNotReached(this GameModel game) => game.actualMaxLoose > game.doubleValue * game.gameBet;

    /// <summary>
    /// Whether the player still needs more points to win the match than the cube shows, so that a higher cube could help. True
    /// outside of matches.
    /// </summary>
    public static bool CanWinMore(this GameModel game) =>
        !Bg.M.gameCollection.tableType.IsTournament()
        || Bg.M.tournament is not { IsSeries: true, activeRound: { } round }
        || round.playerWinsCount + game.doubleValue < round.matchTo;

    /// <summary>Whether the game is played without coins although the table has a stake.</summary>
    public static bool IsForFun(this GameModel game) =>
        Bg.M.gameCollection.tableType.IsCash() && game is { actualMaxLoose: 0, gameBet: > 0 };

    /// <summary>
    /// Whether somebody has left, or run out of time, so early that the finished game brings the player no experience.
    /// </summary>
    public static bool IsTooShort(this GameModel game) =>
        game is { gameXP: 0, isForStakeAlone: false }
        && Bg.M.opponent.lossType
            is EndGameCommand.LOSS_TYPE_QUIT
                or EndGameCommand.LOSS_TYPE_TIMER
                or EndGameCommand.LOSS_TYPE_CONNECTION;

    public static bool HasValidMoves(this GameModel game) => game.validDices.Count > 0;

    /// <summary>The number of checkers on a point, negative for the opponent's.</summary>
    public static int OwnCheckersOn(this GameModel game, int point) =>
        game.checkers[point - 1] * game.playerColor.Sign();
}
