/*
 * Fills the shared record types from the client's current models and reports them, mostly as JSON
 * through Log. LogLevel and LogBonuses draw on the same list from Bonuses, while the leaderboard
 * cheats convert rows that the client already holds, using Item and Describe. Not all of this is
 * read-only: LogLeaderboards sets a static delegate, and LogLeagues overwrites lists and reward
 * fields in the leagues model.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Kestrune.Client.Common.Models;
using static Kestrune.Client.Common.Models.MAvatarModel;

namespace Kestrune.Client.Debug;

/// <summary>Cheats that log records in the form that services for several games use.</summary>
[CheatClass("Shared Records")]
public static class SharedRecordsTester
{
    private static BonusModel Model => Bg.M.bonus;

    [CheatMethod]
    public static void LogUser() => Log(BgTrackingController.GetCommonUser());

    /// <summary>
    /// The level bonus comes from LastWheel, while the new bonuses are those from Bonuses that are
    /// entitled. DailyBonus and GiftBonus are given no IsEntitled there, so the defaults of their
    /// types decide whether they are listed.
    /// </summary>
    [CheatMethod]
    public static void LogLevel() =>
        Log(
            new LevelData
            {
                Level = Bg.M.player.level,
                XpThreshold = (long)Bg.M.player.maxlevelXp,
                LevelBonus = LastWheel(),
                NewBonuses = [.. Bonuses().Where(bonus => bonus.IsEntitled)],
            }
        );

    /// <summary>Logs what is known of each bonus.</summary>
    [CheatMethod]
    public static void LogBonuses() => Bonuses().ForEach(Log);

    /// <param name="award">The award as JSON, with brackets for braces and ~ for commas: <c>("bTe":1~"cGs":500)</c>.</param>
    [CheatMethod]
    public static void LogAward(string award) =>
        Log(BonusModelParser.ParseBonusAwarded(JsonNode.Parse(FormatUtils.ConvertJSONChars(award))!.AsObject()));

    /// <summary>
    /// The expiry is held as Unix seconds and converted to the local time of the device. The line
    /// uses the voucher's own text form, not JSON.
    /// </summary>
    [CheatMethod]
    public static void LogVouchers() =>
        Bg.M.voucherGroup.vouchers.ForEach(voucher =>
            Bg.Report(
                $"{new Voucher($"{voucher.id}", (int)voucher.value, DateTimeOffset.FromUnixTimeSeconds(voucher.expirationDate).LocalDateTime)}"
            )
        );

    [CheatMethod]
    public static void LogAchievements()
    {
        // Without a tasks model or a day in it, the loop gets an empty list and nothing is logged.
        foreach (var task in Bg.C.achievements.GetDailyTasksModel()?.dayModel?.dailyTasks ?? [])
        {
            var achievement = new Achievement
            {
                Id = $"{task.id}",
                AC_Type = Achievement.AchievementType.OneTime,
                Coins = task.taskGoods.GetGoodsCoinsValue(),
                Total = task.threshold,
            };
            // The record is new, so the task's whole progress is added in one step, after Total
            // has been set.
            achievement.IncCounter((int)task.counter);
            Log(achievement);
        }
    }

    /// <summary>Logs a leaderboard as services describe it.</summary>
    /// <param name="ranks">The ranks as JSON, with ~ for commas: <c>["1"~"2-5"]</c>.</param>
    /// <param name="prizes">The prize for each of the ranks, in the same form: <c>[5000~1000]</c>.</param>
    [CheatMethod]
    public static void LogLeaderboard(string ranks, string prizes) =>
        Log(
            new LeaderboardMeta(
                1,
                LeaderboardsModel.LEADERBOARD_MIN_LEVEL,
                int.MaxValue,
                FormatUtils.ConvertJSONChars(ranks),
                FormatUtils.ConvertJSONChars(prizes),
                timeToEnd: 0,
                groupId: null
            )
        );

    /// <summary>Logs the leaderboards that were opened, with their prizes and players.</summary>
    [CheatMethod]
    public static void LogLeaderboards()
    {
        // The delegate is static and so outlives this cheat. It reads the id at each call, and
        // thus follows a later change of player.
        LeaderboardItemModel.OwnUserId = () => Bg.M.player.user_id;
        var boards = new LeaderboardsModel { CurrentLeaderboardId = Bg.M.leaderboard.currentBoardId };
        // Subscribed before the loop, so that ranks announced while SetLeaderboard runs are
        // reported too.
        boards.OnJoinedRanksData += (type, ranks) => Bg.Report($"{type}: {ranks}");
        foreach (var (id, rows) in Bg.M.leaderboard.allLeaderboardsDataArr)
        {
            var board = new LeaderboardModel
            {
                Items = rows.ConvertAll(Item),
                LeaderboardMetaData = Describe(id, rows),
            };
            // The dictionary key serves both as board id and as type; the cast also accepts a
            // number that the enumeration doesn't name.
            boards.SetLeaderboard((LeaderboardType)id, board);
            Log(board.LeaderboardMetaData);
        }
    }

    /// <summary>Logs the ranks in the player's league, and those of the countries on the opened leaderboards.</summary>
    [CheatMethod]
    public static void LogLeagues()
    {
        var (seasons, leagues) = (Bg.C.leagues, Bg.M.leagues);
        // Replaces the list in the model, so other readers of it see these rows as well. Only the
        // coins of a competitor's goods count as the prize, and no goods give 0.
        leagues.leaguePlayersLeaderboard =
        [
            .. seasons.leagueCompetitors.Select(competitor => new LeaderBoardRowModel
            {
                rank = competitor.currentPosition,
                nickname = competitor.userName,
                score = competitor.lpBalance,
                prizeAmount = competitor.goods?.GetGoodsCoinsValue() ?? 0,
                isMe = seasons.IsCompetitorIsPlayer(competitor.currentPosition),
            }),
        ];
        // Rows with the same nickname, avatar and country count as one player, of whom only the
        // first row is kept. If A has 300 on one board and 500 on the next, and B of the same
        // country has 200, the country scores 300 + 200 = 500. The sort is stable, so tied
        // countries keep their order of appearance but get different ranks.
        leagues.leagueCountriesLeaderboard =
        [
            .. Bg
                .M.leaderboard.allLeaderboardsDataArr.Values.SelectMany(rows => rows)
                .DistinctBy(row => (row.nickname, row.avatarId, row.country))
                .GroupBy(row => row.country, row => row.score)
                .OrderByDescending(scores => scores.Sum())
                .Select(
                    (scores, place) =>
                        new LeaderBoardRowModel
                        {
                            rank = place + 1,
                            nickname = scores.Key,
                            score = scores.Sum(),
                        }
                ),
        ];
        // Both reward fields are written in either case, so without an uncollected chest the
        // values of an earlier one are reset to false and 0.
        var won = seasons.GetUncollectedCycleChest();
        leagues.showLeaguePlayerRewardPopup = won != null;
        leagues.endedWithRewardLeagueId = won?.leagueRank ?? 0;
        foreach (var row in leagues.leaguePlayersLeaderboard.Concat(leagues.leagueCountriesLeaderboard))
            Bg.Report($"{row.rank}. {row.nickname}: {row.score}");
    }

    /// <summary>Logs what friends are told with an invitation.</summary>
    [CheatMethod]
    public static void LogShare() =>
        Log(
            new FBShare
            {
                Id = "invitation",
                Title = Bg.M.text.GetText("share content subject"),
                Description = Bg.M.text.GetText("share content body"),
            }
        );

    /// <summary>
    /// Builds new records from the models at each call, so entitlement is as of that moment. The
    /// arrays fbConnectData and rateUsStoreBonusData need at least one entry, or the whole list
    /// fails. The collectible bonus gets id 0 when no album is active.
    /// </summary>
    private static List<Bonus> Bonuses() =>
        [
            new HourlyBonus
            {
                Interval = Model.hourlyBonusInterval,
                coins = [Model.hourlyBonusAmount],
                IsEntitled = Model.hourlyBonusTimeForNextStage <= 0,
            },
            new DailyBonus { NextStep = Model.dailyBonusStage },
            new FacebookBonus
            {
                coins = [(long)Model.fbConnectData[0]],
                IsEntitled = !Bg.M.player.IsConnectedToFacebook(),
            },
            new RateUsBonus { coins = [Model.rateUsStoreBonusData[0]], IsEntitled = Model.isEligibleForRateUsBonus },
            new GiftBonus { coins = [Model.giftAmount] },
            ContestBonus(),
            new InviteBonus { coins = [Model.inviteBonus], IsEntitled = true },
            new CollectibleBonus(BonusTypes.Collectible, Bg.C.album.currentActiveAlbum?.id ?? 0)
            {
                IsEntitled = Bg.C.album.indicatorCount > 0,
            },
            new RewardedVideoBonus(BonusTypes.RewardedVideoBonus)
            {
                IsEntitled = Bg.C.videoAds.IsRewardVideoAvailable(),
            },
        ];

    /// <summary>The prizes for the ranks of the shown contest.</summary>
    private static LeaderboardBonus ContestBonus()
    {
        // Coins and Places are both made from this filtered list, so equal indexes belong
        // together. Ranks 1, 2 and 3 with prizes 500, 200 and 0 give coins 500 and 200, places 1
        // and 2, and a lowest place of 2. DefaultIfEmpty makes that place 0 when nobody wins,
        // where Max alone would throw.
        var won = Bg.M.leaderboard.currentContestLeaderBoardData.FindAll(row => row.prizeAmount > 0);
        return new(LeaderboardBonus.LeaderboardSubType.Global)
        {
            coins = won.ConvertAll(row => row.prizeAmount),
            Places = won.ConvertAll(row => $"{row.rank}"),
            LowestRewardPlace = won.Select(row => row.rank).DefaultIfEmpty().Max(),
            IsEntitled = won.Exists(row => row.isMe),
        };
    }

    /// <summary>
    /// Typed as an hourly bonus, but its coins come from megaBonusChipsAmount, unlike the
    /// HourlyBonus in Bonuses, which uses hourlyBonusAmount.
    /// </summary>
    private static BonusAwarded LastWheel() =>
        new()
        {
            Type = (int)BonusTypes.Hourly,
            Interval = Model.hourlyBonusInterval,
            NextStep = Model.hourlyBonusStage,
            GoodsList = new(new GoodCoins(Model.megaBonusChipsAmount)),
        };

    /// <summary>Describes a leaderboard, without an end and a group, since the server names neither.</summary>
    private static LeaderboardMeta Describe(int id, List<LeaderBoardRowModel> rows) =>
        new(
            id,
            Bg.M.leaderboard.newLeaderBoards.Find(board => board.id == id)?.minLevel ?? 0,
            int.MaxValue,
            rows.ConvertAll(row => $"{row.rank}"),
            rows.ConvertAll(row => row.prizeAmount),
            TimeToEnd: 0,
            GroupId: null
        );

    /// <summary>
    /// The player's own row takes the same id that OwnUserId returns, whatever its Facebook id; an
    /// id that is no number gives 0. Missing texts become empty ones.
    /// </summary>
    private static LeaderboardItemModel Item(LeaderBoardRowModel row) =>
        new()
        {
            Rank = row.rank,
            // The row of another player has no user id, so a number in the place of the Facebook id is taken for it.
            UserId =
                row.isMe ? Bg.M.player.user_id
                : long.TryParse(row.facebookId, out var id) ? id
                : 0,
            Score = (long)row.score,
            FacebookId = row.facebookId ?? "",
            MAvatarModel = new(row.nickname ?? "", MAvatarMode.AvatarFlat, row.avatarId ?? "", row.facebookId ?? ""),
        };

    /// <summary>
    /// Passing the runtime type writes the members of the actual class, so a HourlyBonus taken from
    /// the list of Bonus keeps its Interval.
    /// </summary>
    private static void Log(object record) =>
        Bg.Report($"{record.GetType().Name} {JsonSerializer.Serialize(record, record.GetType())}");
}
