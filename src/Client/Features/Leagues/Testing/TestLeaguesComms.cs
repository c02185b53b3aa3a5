/*
 * Plays the server from a season held in memory: each request builds its answer from the
 * TestProgress and hands it to a handler of the controller before the call returns. PurgePlan,
 * SeedBucketWithOpponent and AddLpByPosition only change the season, so the caller has to ask for
 * the plan or the progress again to show the effect. SimulateServerEndCyclePush changes the season
 * and sends the plan and the result itself. LeaguesTester edits the same season object, so its
 * changes appear in the next answer.
 */
namespace Kestrune.Client.Features.Leagues;

/// <summary>Answers the leagues' requests at once, without a server.</summary>
public sealed class TestLeaguesComms(BaseLeaguesController leagues, TestProgress season) : ILeaguesCommunications
{
    private const int Plan = 1;
    private const int ChestPicture = 401;

    public static ePromotionState ResolvePromotionState(int position, int promotionLine, int demotionLine) =>
        promotionLine > 0 && position <= promotionLine ? ePromotionState.promote
        : demotionLine > 0 && position > demotionLine ? ePromotionState.demote
        : ePromotionState.stay;

    public void SendGetLeaguesPlanCommand()
    {
        var cycle = season.oneShotCycleDuration ?? season.cycleEndDateDuration;
        // Cleared before the answer goes out, so that a request made while the controller handles
        // it gets the usual duration again.
        season.oneShotCycleDuration = null;
        leagues.OnPlanMessageReceived(
            new()
            {
                planId = Plan,
                planDuration = season.planDuration,
                currentLeagueRank = season.mockPlayerLeagueRank,
                maxLeagueRank = season.maxLeagueRank,
                leagueJackpot = new(new GoodDice(1, 3)),
                assetPaths = AssetsPaths.Of(leagues.name),
                cycleEndDateDuration = cycle,
                nextCycleStartDuration = season.nextCycleStartDuration,
                promotionLinePosition = season.promotionLinePosition,
                demotionLinePosition = season.demotionLinePosition,
                numberOfCycles = season.numberOfCycles,
                progress = CreateProgress(),
            }
        );
    }

    public void SendGetLeaguesPlanProgressCommand() => leagues.OnPlanProgressMessageReceived(CreateProgress());

    public void SendGetTableConfigCommand() =>
        leagues.OnConfigDataReceived(
            new()
            {
                planId = Plan,
                configs =
                [
                    .. Enumerable
                        .Range(1, 3)
                        .Select(factor => new TableConfigData { maxBet = long.MaxValue, itemsFactor = factor }),
                ],
            }
        );

    public void SendEndCyclePopupCommand() => leagues.OnEndCyclePopupMessageReceived(CreateResult());

    /// <summary>
    /// The goods come from the cycle data that the controller holds, so a cycle it doesn't have
    /// gives an answer without goods. An index outside the season's list marks nothing as
    /// collected, but is still answered.
    /// </summary>
    public IPromise SendCollectLeagueJackpotCommand(int cycleId)
    {
        season.cycles.ElementAtOrDefault(cycleId)?.isCollected = true;
        leagues.OnCollectLeagueJackpotMessageReceived(
            new() { goods = leagues.GetCycleData(cycleId)?.jackpot, cycleIndex = cycleId }
        );
        return Promise.Resolved();
    }

    public IPromise SendCollectProgressBarStageCommand(int stageId)
    {
        season.milestones.ElementAtOrDefault(stageId)?.state = LeaguesProgressBarStageModel.STATE_AWARDED;
        // The answer names no goods and is sent even when no milestone has this index.
        leagues.OnCollectProgressBarStageMessageReceived(new());
        return Promise.Resolved();
    }

    public void PurgePlan()
    {
        (season.lpBalance, season.lastLpSeen) = (0, 0);
        season.cycles.ForEach(cycle => cycle.isCollected = false);
        // Awarded milestones are reopened too, so their prizes can be won again.
        season.milestones.ForEach(milestone => milestone.state = "I");
    }

    /// <summary>
    /// The count is added to the present group, and a negative one shrinks it: 10 competitors and 5
    /// make 15, 10 and -20 make 0. The points apply to all opponents, not just the new ones; 0
    /// brings back points by place.
    /// </summary>
    public void SeedBucketWithOpponent(int numOpponents, int lpBalance)
    {
        season.seededOpponentLp = lpBalance;
        season.mockCompetitorsCount = Math.Max(0, season.mockCompetitorsCount + numOpponents);
    }

    /// <summary>
    /// Points add up by place, so 50 given twice to place 4 makes 100. They belong to the place,
    /// not to a competitor, and don't change the order of the group.
    /// </summary>
    public void AddLpByPosition(int position, int lpDelta)
    {
        var place = position == 0 ? season.mockPlayerPosition : position;
        season.positionLpDeltas[place] = season.positionLpDeltas.GetValueOrDefault(place) + lpDelta;
    }

    /// <summary>Ends the present cycle, as a server would.</summary>
    public void SimulateServerEndCyclePush()
    {
        var outcome = Resolve(season.mockPlayerPosition);
        if (season.cycles.ElementAtOrDefault(season.currentCycleIndex) is { } ended)
        {
            (ended.finalPosition, ended.leagueRank) = (season.mockPlayerPosition, season.mockPlayerLeagueRank);
            (ended.isCollected, ended.hasGoods) = (false, outcome == ePromotionState.promote);
        }
        // Built before the season moves on, because it reads the present index: with 8 cycles,
        // index 7 is the last one, but index 8 would no longer count as such.
        var result = CreateResult();
        // Has to precede GoTo, which copies the player's league into the next cycle if that has
        // none yet.
        season.mockPlayerLeagueRank = After(season.mockPlayerLeagueRank, outcome);
        season.GoTo(season.currentCycleIndex + 1);
        SendGetLeaguesPlanCommand();
        // The season's history has to know the result, which is otherwise dropped.
        leagues.OnEndCyclePopupMessageReceived(result);
    }

    private ePromotionState Resolve(int position) =>
        ResolvePromotionState(position, season.promotionLinePosition, season.demotionLinePosition);

    /// <summary>
    /// The league stays within its limits: with 7 as the highest, a promotion from 7 leaves 7.
    /// </summary>
    private int After(int rank, ePromotionState outcome) =>
        outcome switch
        {
            ePromotionState.promote => Math.Min(rank + 1, season.maxLeagueRank),
            ePromotionState.demote => Math.Max(rank - 1, BaseLeaguesController.MIN_LEAGUE_RANK),
            _ => rank,
        };

    /// <summary>The result of the present cycle, if it ended now.</summary>
    private LeaguesEndCyclePopupModel CreateResult()
    {
        var outcome = Resolve(season.mockPlayerPosition);
        return new()
        {
            nextLeagueRank = After(leagues.currentLeagueRank, outcome),
            finalPosition = season.mockPlayerPosition,
            promotionState = outcome,
            isLastCycle = season.currentCycleIndex + 1 == season.numberOfCycles,
            currentLeagueRank = leagues.currentLeagueRank,
            isEligibleForJackpot = outcome == ePromotionState.promote,
        };
    }

    private LeaguesProgressModel CreateProgress() =>
        new()
        {
            cycleState = season.planState,
            currentCycleIndex = season.currentCycleIndex,
            currentLeagueRank = season.mockPlayerLeagueRank,
            currentCyclePosition = season.mockPlayerPosition,
            lastLpSeen = season.lastLpSeen,
            seasonHistory = [.. season.cycles.Select((cycle, index) => CreateCycle(index, cycle))],
            progressBarStages =
            [
                .. season.milestones.Select(milestone => new LeaguesProgressBarStageModel
                {
                    threshold = milestone.threshold,
                    state = milestone.state,
                    goods = new(new GoodCoins(10 * milestone.threshold)),
                }),
            ],
            leagueCompetitors = [.. Enumerable.Range(1, season.mockCompetitorsCount).Select(CreateCompetitor)],
        };

    /// <summary>
    /// The present cycle falls back to the player's league while it has none of its own. The
    /// promotion state is worked out from the season's present lines, even for cycles that ended
    /// earlier.
    /// </summary>
    private LeaguesCycleModel CreateCycle(int index, SeasonCycleConfig cycle) =>
        new()
        {
            cycleIndex = index,
            leagueRank =
                cycle.leagueRank == 0 && index == season.currentCycleIndex
                    ? season.mockPlayerLeagueRank
                    : cycle.leagueRank,
            finalPosition = cycle.finalPosition,
            isCollected = cycle.isCollected,
            jackpot = cycle.hasGoods
                ? new(new GoodBag(1, 1, ChestPicture, 1, new(new GoodCoins(50000), new GoodGem(5))))
                : null,
            cycleState = StateOf(index, cycle),
            cyclePromotionState = Resolve(cycle.finalPosition),
        };

    /// <summary>
    /// The order of the tests matters: the index decides first, and only past cycles are judged by
    /// their results. In the initial season, with index 3 present, cycles 0 and 1 are complete, 2
    /// has ended without a prize, 3 is in progress and the later ones are locked.
    /// </summary>
    private string StateOf(int index, SeasonCycleConfig cycle) =>
        index == season.currentCycleIndex ? LeaguesCycleModel.STATE_IN_PROGRESS
        : index > season.currentCycleIndex ? LeaguesCycleModel.STATE_LOCKED
        : cycle is { leagueRank: 0, finalPosition: 0 } ? LeaguesCycleModel.STATE_MISSED
        : !cycle.hasGoods ? LeaguesCycleModel.STATE_PARTICIPATED
        : cycle.isCollected ? LeaguesCycleModel.STATE_AWARDED
        : LeaguesCycleModel.STATE_COMPLETE;

    /// <summary>
    /// Without set points, a competitor gets 100 for each place from the bottom: of 10, place 1 has
    /// 1000 and place 10 has 100. A player's balance of 0 counts as not set. Points from cheats are
    /// added on top. Places 1 to 3 win 150000, 100000 and 50000 coins.
    /// </summary>
    private LeaguesCompetitorModel CreateCompetitor(int position)
    {
        var (count, isPlayer) = (season.mockCompetitorsCount, position == season.mockPlayerPosition);
        var points = isPlayer switch
        {
            true when season.lpBalance > 0 => season.lpBalance,
            false when season.seededOpponentLp > 0 => season.seededOpponentLp,
            _ => (count - position + 1) * 100,
        };
        return new()
        {
            currentPosition = position,
            userName = isPlayer ? "You" : $"Player_{position}",
            lpBalance = points + season.positionLpDeltas.GetValueOrDefault(position),
            goods = position <= 3 ? new(new GoodCoins(200000 - 50000 * position)) : null,
            promotionState = Resolve(position),
        };
    }
}
