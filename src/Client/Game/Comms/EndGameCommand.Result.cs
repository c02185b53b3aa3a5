/*
 * Copies the result of a finished game from the server's message into the models that the end
 * screen and the features read. Process picks the player's own group and the opponent's, then runs
 * one step per feature in a fixed order. The steps share the static game and player models and
 * mostly read nested groups through Group, which turns a missing or empty group into null.
 * Depending on the feature, null means that nothing changes, that values are reset, or that fresh
 * data is requested.
 */
using static Kestrune.Wire.EndGameField;

namespace Kestrune.Client.Game;

/// <summary>Reads what the game has brought: coins, experience, and progress in the features.</summary>
public partial class EndGameCommand
{
    /// <summary>
    /// The message sorts its data by winner and loser, so isWinner decides which group is the
    /// player's own. An exception in one step leaves the method and skips the later steps, while
    /// what earlier steps stored stays in the models.
    /// </summary>
    private static void Process(MMessage message, bool isWinner)
    {
        var own = message.GetComp(isWinner ? WINNER_DATA_IDX : LOSER_DATA_IDX);
        var their = message.GetComp(isWinner ? LOSER_DATA_IDX : WINNER_DATA_IDX);
        Step(nameof(ProcessWin), () => ProcessWin(message, own, their, isWinner));
        Step(nameof(ProcessContest), () => ProcessContest(own, isWinner));
        Step("ProcessDiceQuest", () => ProcessDiceQuestUserData(own));
        Step(nameof(ProcessCollectiblePacks), () => ProcessCollectiblePacks(own));
        Step(nameof(ProcessCoinsForPoints), () => ProcessCoinsForPoints(own));
        Step(nameof(ProcessQuestBoost), () => ProcessQuestBoost(own));

        static void Step(string name, Action process)
        {
            process();
            // Written only after the step has returned, so when a step throws, the last report
            // names the one before it.
            Bg.Report($"EndGameCommand {name} Done");
        }
    }

    private static void ProcessWin(MMessage message, CompositeParam own, CompositeParam their, bool isWinner)
    {
        var balance = own.GetLong(BALANCE_IDX);
        game.winType = message.GetString(WIN_TYPE_IDX);
        // The player's endGamebalance is stored only after a win and looseType only after a loss;
        // the total balance below is set in both cases.
        if (isWinner)
            player.endGamebalance = balance;
        else
            game.looseType = message.GetString(LOSS_TYPE_IDX);
        player.SetTotalBalance(balance);
        game.gameBalance = own.GetLong(DELTA_BALANCE_IDX);
        player.xp = own.GetDouble(XP_IDX);
        game.gameXP = own.GetDouble(DELTA_XP_IDX);
        game.doubleOffersCount = own.GetInt(BOUBLE_OFFERS_COUNT_IDX);
        game.doubleOffersAcceptedCount = own.GetInt(BOUBLE_OFFERS_ACCEPTED_IDX);
        game.doubleDicesCount = own.GetInt(DOUBLE_ROLLS_COUNT_IDX);
        game.winsCount = own.GetInt(WINS_COUNT_IDX);
        game.xpForBet = own.GetDouble(XP_BET_IDX);
        game.xpForDouble = own.GetDouble(XP_DOUBLE_COUNT_IDX);
        game.xpForBonus = own.GetDouble(XP_DOUBLE_OFFERED_IDX);
        game.xpMultiplayer = own.GetFloat(XP_MULTIPLAYER_IDX);
        // A missing or zero piggy id leaves the piggy model as it was.
        if (own.TryGetInt(PIGGY_ID_IDX, 0) != 0)
        {
            Bg.M.piggy.balance = own.GetDouble(PIGGY_BALANCE_IDX);
            Bg.M.piggy.deltaBalance = own.GetLong(PIGGY_DELTA_BALANCE_IDX);
        }
        var opponent = Bg.M.opponent;
        opponent.balance = their.GetLong(BALANCE_IDX);
        opponent.xp = their.GetDouble(XP_IDX);
        opponent.doubleOffersCount = their.GetInt(BOUBLE_OFFERS_COUNT_IDX);
        opponent.doubleOffersAcceptedCount = their.GetInt(BOUBLE_OFFERS_ACCEPTED_IDX);
        opponent.doubleSixDisesCount = their.GetInt(DOUBLE_ROLLS_COUNT_IDX);
        opponent.winsCount = their.GetInt(WINS_COUNT_IDX);
        opponent.lossType = message.GetString(LOSS_TYPE_IDX);
    }

    private static void ProcessContest(CompositeParam own, bool isWinner)
    {
        if (game.contestGameModel is not { } contest || Group(own, USER_CONTEST_DATA_IDX) is not { } data)
            return;
        contest.prizePool = data.GetFloat(1);
        // Without a previous pool in the data, the current one is used for both values. Both are
        // set before the timer starts.
        contest.lastPrizePool = data.IsEmpty(6) ? contest.prizePool : data.GetFloat(6);
        contest.StartPrizePoolTimer();
        if (Group(data, 4) is { } payTable)
            contest.payTable = ContestReader.ReadPayTable(payTable);
        contest.leaderboardTop = ContestReader.ReadRanks(Group(data, 2));
        contest.leaderboardUser = ContestReader.ReadRanks(Group(data, 3));
        contest.userInContest = false;
        if (contest.leaderboardUser.Find(row => row.isMe) is { } me)
        {
            contest.userInContest = true;
            // Only a win moves the current score and rank to the previous ones: going from rank 12
            // to 9 stores 12 as playerPrevRank and 9 as playerRank. After a loss all four stay.
            if (isWinner)
            {
                (contest.playerPrevScore, contest.playerPrevRank) = (contest.playerScore, contest.playerRank);
                (contest.playerScore, contest.playerRank) = ((float)me.score, me.rank);
            }
        }
        // Once set, the flag is kept: a loss or a zero in the data can't clear it here.
        contest.userEnteredToContest |= isWinner && data.TryGetInt(7, 0) != 0;
        // moveToInTheMoney is raised only on the change from outside the money to inside, not on
        // each game that is won within it.
        if (!contest.inTheMoney && data.TryGetInt(5, 0) != 0)
            contest.moveToInTheMoney = contest.inTheMoney = true;
    }

    /// <summary>Reads how far the player's quest has come. A quest that the client doesn't know is requested.</summary>
    private static void ProcessDiceQuestUserData(CompositeParam own)
    {
        if (Group(own, USER_DICE_QUEST_DATA_IDX) is not { } data)
        {
            // A game that was given up early doesn't count, but bags found in it may have completed a stage.
            if (game.currentDiceQuestId > 0)
                Bg.C.quest.SendGetDiceQuestDataCommand();
            game.currentDiceQuestId = 0;
            return;
        }
        if (Bg.C.quest.GetDiceQuestById(data.GetInt(0)) is not { } quest)
        {
            Bg.C.quest.SendGetDiceQuestDataCommand();
            return;
        }
        quest.status = data.GetInt(1);
        game.diceQuestDeltaBalance = data.GetLong(2);
        // Taken before the stages and their points are updated, so that CreateProgressToken gets
        // both ends of the progress.
        var before = (quest.currentStageIndex, quest.currentQuestPoints);
        try
        {
            if (Group(data, 3) is { } stage)
                Bg.C.quest.UpdateDiceQuestStagesData(quest.id, stage);
        }
        catch (Exception error)
        {
            Bg.HandleError("EndGameCommand  Bg.C.diceQuest.UpdateDiceQuestStagesData error", error);
        }
        // Runs even if the stage update above has failed, as do the momentum and the progress
        // token. A missing group 5 gives an empty list.
        foreach (var row in (Group(data, 5)?.Params ?? []).OfType<CompositeParam>().NoneEmpty())
            CompleteStage(quest, row);
        if (quest.isCompleted)
        {
            // There is nothing left in the quest that it could multiply.
            quest.currentMomentumStage = null;
            Bg.C.notifications.TakeMomentumBack();
        }
        else if (Group(data, 4) is { } momentum)
            ReadMomentum(quest, momentum);
        Bg.C.quest.CreateProgressToken(quest.id, before, (quest.currentStageIndex, quest.currentQuestPoints));
    }

    /// <summary>
    /// Stages are matched by index, and their id is overwritten. A row of two fields counts as
    /// state "C": (41, 2) gives the stage with index 2 the id 41 and state "C". The remembered last
    /// stage is changed too if its index matches.
    /// </summary>
    private static void CompleteStage(QuestModel quest, CompositeParam row)
    {
        var (id, index, state) = (row.GetInt(0), row.GetInt(1), row.Count > 2 ? row.GetString(2) : "C");
        foreach (var stage in quest.questStages.Append(game.lastDiceQuestStageModel).Where(s => s.index == index))
            (stage.stageId, stage.state) = (id, state);
    }

    private static void ReadMomentum(QuestModel quest, CompositeParam data)
    {
        var stage = quest.currentMomentumStage ??= new MomentumStageModel();
        // Expiry is handled before the copy below, so the copy holds the state after it.
        if (stage.endDate <= Now.Seconds)
            stage.Expire();
        // The stage object is reused and overwritten further down, so its old values are copied
        // field by field into a new object.
        game.lastDiceQuestMomentumModel = new MomentumStageModel
        {
            index = stage.index,
            currentPoints = stage.currentPoints,
            targetPoints = stage.targetPoints,
            endDate = stage.endDate,
            factor = stage.factor,
            nextStageFactor = stage.nextStageFactor,
        };
        // The server's points count from a start value, while the model counts from zero: start
        // 100, reached 130 and target 180 become 30 of 80 points.
        var start = data.GetInt(1);
        stage.index = data.GetInt(0);
        (stage.currentPoints, stage.targetPoints) = (data.GetInt(2) - start, data.GetInt(3) - start);
        stage.endDate = data.GetLong(4);
        (stage.factor, stage.nextStageFactor) = (data.GetFloat(5), data.GetFloat(6));
        // The push is set only when the index rises above both 1 and its former value: from 1 to 2
        // it is, but from 0 to 1 or from 2 to 2 it isn't.
        if (stage.index > Math.Max(1, game.lastDiceQuestMomentumModel.index))
            Bg.C.notifications.SetLocalPushDiceMomentum(stage);
    }

    private static void ProcessCollectiblePacks(CompositeParam own)
    {
        if (!own.ContainsComp(USER_COLLECTIBLES_DATA_IDX))
            return;
        var packs = own.GetComp(USER_COLLECTIBLES_DATA_IDX).Params.OfType<CompositeParam>().Select(ReadPack);
        // False sorts before true, so jokers come last; OrderBy is stable and keeps the server's
        // order otherwise.
        game.obtainedPacks = [.. packs.OrderBy(pack => pack.isJoker)];
        if (game.obtainedPacks.Count > 0)
            Bg.C.album.TryUpdatePacksEndGame(game.obtainedPacks);
    }

    /// <summary>
    /// Fields 6 to 8 may be missing, and then count as false, 0 and false.
    /// </summary>
    private static AlbumAwardPackModel ReadPack(CompositeParam pack) =>
        new()
        {
            albumId = pack.GetInt(0),
            id = pack.GetInt(1),
            maxRarity = pack.GetInt(2),
            numOfCardsInPack = pack.GetInt(3),
            bonusCards = pack.GetInt(4),
            bonusRarity = pack.GetInt(5),
            isJoker = pack.TryGetBool(6, false),
            endDate = pack.TryGetLong(7, 0),
            isAceBoost = pack.TryGetBool(8, false),
        };

    /// <summary>
    /// A missing group sets all three values to 0, so nothing from an earlier game remains.
    /// </summary>
    private static void ProcessCoinsForPoints(CompositeParam own)
    {
        var data = Group(own, USER_C4P_DATA_IDX);
        game.coinsForPointsDeltaBalance = data?.GetLong(0) ?? 0;
        game.coinsForPointsDeltaPoints = data?.GetInt(1) ?? 0;
        game.coinsForPointsRate = data?.GetInt(2) ?? 0;
    }

    private static void ProcessQuestBoost(CompositeParam own)
    {
        (game.boostBagId, game.boostBagsAmount, game.questMomentumFactor) = (0, 0, 1);
        if (Group(own, USER_QUEST_BOOST_DATA_IDX) is { } boosts && Group(boosts, 0) is { } bag)
            (game.boostBagId, game.boostBagsAmount) = (bag.GetInt(0), bag.GetInt(1));
        // The factor lies directly in the player's group, not among the boosts, so it is read even
        // when there is no bag. Its default of 1 multiplies nothing.
        game.questMomentumFactor = own.TryGetFloat(USER_QUEST_BOOST_MOMENTUM_FACTOR_IDX, 1);
    }

    /// <summary>
    /// Presence is checked before emptiness, and callers can handle both cases with one null test.
    /// </summary>
    private static CompositeParam? Group(CompositeParam group, int index) =>
        group.ContainsComp(index) && !group.IsEmptyComp(index) ? group.GetComp(index) : null;
}
