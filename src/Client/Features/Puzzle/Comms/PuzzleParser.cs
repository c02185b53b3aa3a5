/*
 * Turns the game server's messages, whose values are known only by their index, into the models
 * that the puzzle controller works with. PuzzleSocketComms registers the command parsers, and
 * their results go on to the controller's handlers. No state is kept between calls, so a parser
 * depends only on its message.
 */
namespace Kestrune.Client.Features.Puzzle;

/// <summary>Reads the messages of the picture puzzle.</summary>
public static class PuzzleParser
{
    public static PuzzlePlanModel ParseGetActivePlanCommand(MMessage msg) =>
        new()
        {
            id = msg.GetInt(1),
            dates = new(0, DateUtils.EndIn(msg.GetInt(2)), 0, 0),
            puzzlePieceBalance = msg.GetInt(3),
            ftueAwardedPuzzlePiece = msg.GetInt(4),
            puzzleBlockCosts = msg.GetComp(6).ToIntList(),
            assetPaths = msg.IsFullComp(5) ? BaseFeatureParser.ParseAssetPaths(msg.GetComp(5)) : null,
        };

    public static PuzzlePlanProgressModel ParseProgressCommand(MMessage msg) =>
        new()
        {
            planState = msg.GetString(1),
            tierState = msg.GetString(2),
            puzzlePieceBalance = msg.GetInt(3),
            puzzleBlockCosts = msg.GetComp(4).ToIntList(),
            currentTierOrderId = msg.GetInt(5),
            planJackpot = msg.TryGetGoods(6),
            tierJackpot = msg.TryGetGoods(7),
            numTiersToPrize = msg.GetInt(8),
        };

    /// <summary>
    /// A null prize has a meaning: the controller takes a tierJackpot as the sign that the picture
    /// is finished, and a planJackpot as the sign that the plan is complete.
    /// </summary>
    public static PuzzleUnlockPieceModel ParseUnlockPieceCommand(MMessage msg) =>
        new()
        {
            puzzlePieceBalance = msg.GetInt(1),
            puzzleBlockCosts = msg.GetComp(2).ToIntList(),
            planJackpot = GoodsAt(msg, 3),
            tierJackpot = GoodsAt(msg, 4),
        };

    /// <summary>
    /// Reads how many puzzle pieces a game has brought. The value at index 9 names either checkers or points of the board, so
    /// both are tried, and one may fail.
    /// </summary>
    public static AwardDataModel ParseAwardItemsCommand(MMessage msg)
    {
        var award = BaseFeatureParser.ParseAward(msg);
        if (msg.IsFullComp(9))
        {
            // Each reading is guarded on its own, so a failure in one leaves its list empty and
            // still lets the other run.
            award.moveCheckersCollectedThisTurn = TryRead(() => ParseMoveCheckersData(msg.GetComp(9))) ?? [];
            award.goodsTrianglesPositionsString = TryRead(() => msg.GetComp(9).ToStringList()) ?? [];
        }
        if (msg.IsFullComp(10))
            award.moveCheckersNotYetCollected = TryRead(() => ParseMoveCheckersData(msg.GetComp(10))) ?? [];
        return award;
    }

    /// <summary>
    /// Indexes begin at 0 here, since this command is registered without a status; those registered
    /// with one are read from 1.
    /// </summary>
    public static AwardedEndGameModel ParseAwardedPuzzlePiecesCommand(MMessage msg) =>
        new() { gameId = msg.GetLong(0), awardedFeatureCurrency = msg.GetInt(1) };

    /// <summary>
    /// The collection expression runs the Select at once, so a malformed pair throws inside TryRead
    /// and not later, when the list is used.
    /// </summary>
    public static List<MoveCheckerData> ParseMoveCheckersData(CompositeParam checkers) =>
        [.. checkers.Select(checker => new MoveCheckerData(checker.GetInt(0), checker.GetInt(1)))];

    /// <summary>Reads goods from a group that can be empty, but must not be missing.</summary>
    private static QuillmarGoodsList? GoodsAt(MMessage msg, int index) =>
        msg.IsFullComp(index) ? QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(index)) : null;

    private static T? TryRead<T>(Func<T> read)
        where T : class
    {
        try
        {
            return read();
        }
        catch (Exception error)
        {
            QuillmarLogger.Debug($"{nameof(PuzzleParser)}: {error.Message}");
            return null;
        }
    }
}
