using Kestrune.Wire;
using static Kestrune.Wire.EndGameField;
using static Kestrune.Wire.StartGameField;

namespace Kestrune.LocalServer;

/// <summary>Writes the messages that tell a client of a whole game, its result or a new level.</summary>
internal static class GameMessages
{
    private const int NoOwner = 2;
    private const int Found = 0;
    private const int Over = 2;

    private static readonly CompositeParam Nothing = new();

    /// <summary>"G2": two players sit down to a game.</summary>
    /// <param name="aims">Returns what the game counts for, such as a quest, for the player of one side.</param>
    public static object[] Start(Match match, Func<Side, IEnumerable<StartPart>> aims) =>
        [
            match.Id,
            NewPlayer(match, Side.White, aims(Side.White)),
            NewPlayer(match, Side.Black, aims(Side.Black)),
            0, // delay
            Dice(match.Game.OpeningThrows[^1]),
            (int)match.Game.Mover,
            match.Table.TurnTime,
            match.Table.GlobalTime,
            match.AnswerTime,
            match.Game.Rules.MaxLoss,
            match.Game.OpeningThrows.Select(Dice),
            AmongFriends(match),
            match.Game.Rules.CoinsForPoint,
            match.Game.Rules.FirstDouble,
            match.Table.Variant,
            Tutorial(match),
            match.HaveMetTooOften,
        ];

    /// <summary>"G1": the whole state of a running game, for a player who has asked for it.</summary>
    /// <param name="aims">What the game counts for, such as a quest, for this player.</param>
    public static object[] Rejoin(Match match, Side side, IReadOnlyCollection<StartPart> aims)
    {
        var game = match.Game;
        var turn = game.Turn;
        var board = game.Seen(side);
        var isStuck = side == game.Mover && game.Phase == Phase.ToMove && turn.Dice.IsEmpty && !turn.HasSteps;
        return
        [
            match.Id,
            Found,
            match.FirstId == match.Id ? 0 : match.FirstId,
            (int)side,
            RunningPlayer(match, Side.White, side == Side.White ? aims : []),
            RunningPlayer(match, Side.Black, side == Side.Black ? aims : []),
            Board(game),
            (int)game.Mover,
            QuillmarMessages.Group(board.Own.Pips, board.Their.Pips),
            game.Roll is { } roll ? Dice(roll, turn) : Nothing,
            game.Cube.Value,
            0, // last doubling action
            Owner(game.Cube),
            match.Table.TurnTime,
            match.Table.GlobalTime,
            match.AnswerTime,
            match.Table.Bet,
            match.Table.MaxDouble,
            turn.Dice,
            match.Table.Id,
            isStuck,
            game.Rules.MaxLoss,
            false, // before the opening throws
            AmongFriends(match),
            match.Seat(game.Mover).Dice,
            game.Rules.CoinsForPoint,
            game.Rules.FirstDouble,
            0, // look of the dice
            match.Table.Variant,
            game.Turns,
            Tutorial(match),
        ];
    }

    /// <summary>"G1": a finished game as it was at its end, for a player who was away then. The result follows it.</summary>
    public static object[] RejoinOver(Match match, Side side, IReadOnlyCollection<StartPart> aims) =>
        [
            match.Id,
            Over,
            .. Rejoin(match, side, aims)[2..],
            // Advice, the right to double and the steps of the turn are only for running games.
            "",
            "",
            "",
            match.HaveMetTooOften,
        ];

    /// <summary>"G5": the result, with what the game has brought both players.</summary>
    /// <param name="own">
    /// What the game has brought the receiver of the message. Only the values that nobody else is told are read from it.
    /// </param>
    public static object[] End(
        Match match,
        GameResult result,
        (Settled Settled, List<ResultPart> Parts) winner,
        (Settled Settled, List<ResultPart> Parts) loser,
        List<ResultPart> own
    )
    {
        object[] message =
        [
            match.Id,
            Result(match, result, result.Winner, winner.Settled, winner.Parts),
            Result(match, result, result.Winner.Other(), loser.Settled, loser.Parts),
            Height(result.Win),
            Ended(result.Ending),
            Nothing, // contest
            match.Table.Id,
            Nothing, // missions
            Nothing, // friends
        ];
        foreach (var part in own)
            if (part.IsPrivate)
                message[part.Place] = part.Value;
        return message;
    }

    public static string Height(Win win) =>
        win switch
        {
            Win.Gammon => "G",
            Win.Backgammon => "B",
            _ => "R",
        };

    public static string Ended(Ending ending) =>
        ending switch
        {
            Ending.OutOfTime => "T",
            Ending.Resigned => "Q",
            Ending.DoubleDeclined => "D",
            Ending.ConnectionLost => "L",
            _ => "",
        };

    /// <summary>"G9": the game as a watcher sees it, from white's side.</summary>
    public static object[] Watch(Match match) => [match.Id, 1, 0, .. Rejoin(match, Side.White, [])[2..24]];

    /// <summary>
    /// Sends "LB" to a player who has reached a new level. It has to come before the result, whose balance includes the coins for
    /// the level: the client would otherwise add them twice.
    /// </summary>
    public static void TellLevel(Seat seat, Settled settled)
    {
        if (settled.LevelBonus > 0)
            seat.Send("LB", LevelUp(settled));
    }

    /// <summary>"LB": the player's new level, and what it has brought.</summary>
    public static object[] LevelUp(Settled settled)
    {
        var level = Levels.At(settled.Experience);
        return
        [
            QuillmarMessages.Group(level, Levels.Start(level), Levels.Start(level + 1)),
            settled.LevelBonus,
            0,
            settled.Coins,
            settled.Experience,
        ];
    }

    public static int[] Board(Game game) => BoardCounts.Of(game.Turn.Board, game.Mover);

    public static CompositeParam Dice(Roll roll) => QuillmarMessages.Group(roll.First, roll.Second);

    /// <summary>
    /// The dice of a turn under way. The die that was played last stands last, since clients take it back first.
    /// </summary>
    private static CompositeParam Dice(Roll roll, Turn turn) =>
        turn.LastPlayed == roll.First ? QuillmarMessages.Group(roll.Second, roll.First) : Dice(roll);

    private static CompositeParam Tutorial(Match match) =>
        match.Lesson is { } lesson ? QuillmarMessages.Group(lesson.Stage, lesson.Course) : Nothing;

    public static int Owner(Cube cube) => cube.Owner is { } owner ? (int)owner : NoOwner;

    private static CompositeParam AmongFriends(Match match) =>
        match.AreFriends ? QuillmarMessages.Group(true) : Nothing;

    private static CompositeParam NewPlayer(Match match, Side side, IEnumerable<StartPart> aims)
    {
        var seat = match.Seat(side);
        var fields = Player(match, side, aims, field => field.InNew);
        fields[CURRENT_BALANCE_IDX.InNew] = seat.Card.Coins;
        fields[GLICKO_RATING_IDX.InNew] = 1500;
        fields[IS_BOT_IDX.InNew] = seat.IsPerson ? "0" : "1";
        return QuillmarMessages.Group(fields);
    }

    private static CompositeParam RunningPlayer(Match match, Side side, IEnumerable<StartPart> aims)
    {
        var turnLeft = side == match.Game.Mover ? TurnLeft(match) : match.Table.TurnTime;
        var fields = Player(match, side, aims, field => field.InRunning);
        fields[CURRENT_BALANCE_IDX.InRunning] = match.Coins(side);
        fields[TURN_TIME_LEFT_IDX.InRunning] = turnLeft;
        fields[GLOBAL_TIME_LEFT_IDX.InRunning] = Seconds(match.Game.ReserveLeft(side));
        fields[WIN_COUNT_IDX.InRunning] = match.Seat(side).Wins;
        return QuillmarMessages.Group(fields);
    }

    /// <summary>What "G1" and "G2" tell alike of a player.</summary>
    /// <param name="at">Returns the position of a value in the message.</param>
    private static object[] Player(Match match, Side side, IEnumerable<StartPart> aims, Func<StartGameField, int> at)
    {
        var seat = match.Seat(side);
        var (card, duels) = (seat.Card, match.Duels(side));
        var fields = Fields(StartGameField.Count);
        fields[at(INTERNAL_ID_IDX)] = card.Id;
        fields[at(PLAYER_NAME_IDX)] = card.Name;
        fields[at(COUNTRY_IDX)] = card.Country;
        fields[at(FACEBOOK_ID_IDX)] = "";
        fields[at(LEVEL_IDX)] = card.Level;
        fields[at(StartGameField.XP_IDX)] = card.Experience;
        fields[at(MIN_XP_IDX)] = Levels.Start(card.Level);
        fields[at(MAX_XP_IDX)] = Levels.Start(card.Level + 1);
        fields[at(AVATAR_IDX)] = card.Avatar;
        fields[at(WIN_STREAK_IDX)] = card.Streak;
        fields[at(HIGHEST_WIN_IDX)] = card.BiggestWin;
        fields[at(BEST_RING_IDX)] = card.BestRing;
        fields[at(PLAY_WITH_FRIENDS_USER_SCORE_IDX)] = duels.Won;
        fields[at(PLAY_WITH_FRIENDS_FRIEND_SCORE_IDX)] = duels.Lost;
        fields[at(PLAYER_CUP_ID_IDX)] = (int)card.BestCup;
        fields[at(PLAYER_VOUCHER_ID_IDX)] = seat.Voucher;
        foreach (var aim in aims)
            fields[at(aim.Field)] = aim.Value;
        return fields;
    }

    private static CompositeParam Result(
        Match match,
        GameResult result,
        Side side,
        Settled settled,
        List<ResultPart> parts
    )
    {
        var seat = match.Seat(side);
        var fields = Fields(EndGameField.Count);
        fields[PLAYER_COLOR_IDX] = (int)side;
        fields[BALANCE_IDX] = settled.Coins;
        fields[DELTA_XP_IDX] = settled.Earned.Total;
        fields[BOUBLE_OFFERS_COUNT_IDX] = seat.DoublesOffered;
        fields[BOUBLE_OFFERS_ACCEPTED_IDX] = seat.DoublesAccepted;
        fields[DOUBLE_ROLLS_COUNT_IDX] = seat.DoublesRolled;
        fields[WINS_COUNT_IDX] = match.AreFriends ? match.Duels(side).Won : seat.Wins;
        fields[XP_BET_IDX] = settled.Earned.Bet;
        fields[XP_DOUBLE_COUNT_IDX] = settled.Earned.Cube;
        fields[XP_DOUBLE_OFFERED_IDX] = settled.Earned.Win;
        fields[EndGameField.XP_IDX] = settled.Experience;
        fields[DELTA_BALANCE_IDX] = settled.Won + seat.Voucher;
        fields[XP_MULTIPLAYER_IDX] = match.Boost;
        fields[USER_ID_IDX] = seat.Card.Id;
        fields[USER_CONTEST_DATA_IDX] = Nothing;
        fields[USER_DICE_QUEST_DATA_IDX] = Nothing;
        fields[USER_C4P_DATA_IDX] = ForPoints(match.Game.Rules, result, side == result.Winner);
        fields[USER_COLLECTIBLES_DATA_IDX] = Nothing;
        fields[USER_QUEST_BOOST_DATA_IDX] = Nothing;
        fields[USER_QUEST_BOOST_MOMENTUM_FACTOR_IDX] = 1;
        foreach (var part in parts)
            if (!part.IsPrivate)
                fields[part.Place] = part.Value;
        return QuillmarMessages.Group(fields);
    }

    /// <summary>
    /// The coins that a player has got for points, the number of points, and the coins for each; empty at tables that pay nothing
    /// for points.
    /// </summary>
    private static CompositeParam ForPoints(GameRules rules, GameResult result, bool won)
    {
        if (rules.CoinsForPoint == 0)
            return Nothing;
        var points = rules.PaidPoints(result);
        return QuillmarMessages.Group((won ? points : -points) * rules.CoinsForPoint, points, rules.CoinsForPoint);
    }

    private static object[] Fields(int count) => [.. Enumerable.Repeat<object>(0, count)];

    /// <summary>The seconds that clients show as left in the turn. The server allows a little more.</summary>
    private static int TurnLeft(Match match)
    {
        var told = TimeSpan.FromSeconds(match.Table.TurnTime);
        var left = match.Game.TurnLeft - (match.Game.Rules.TurnTime - told);
        return Math.Clamp(Seconds(left), 0, match.Table.TurnTime);
    }

    private static int Seconds(TimeSpan time) => (int)Math.Ceiling(time.TotalSeconds);
}
