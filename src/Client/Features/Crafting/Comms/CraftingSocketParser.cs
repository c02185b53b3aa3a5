/*
 * Turns the server's positional messages into the models that the controller stores or shows. The
 * parsers keep no state; each reads fixed indexes, so a number here has to match the place of the
 * value in the message. Nested groups go to parsers for buildings, users and news, which several
 * messages share, so a change to one of these affects every message that contains such a group.
 * The private helpers at the end settle how goods, paths and lists are read, and what an empty
 * group becomes.
 */
namespace Kestrune.Client.Features.Crafting;

/// <summary>Reads the village's messages.</summary>
public static class CraftingSocketParser
{
    private const int NoDate = -1;

    /// <summary>The highest level of every building.</summary>
    private const int MaxLevel = 5;

    /// <summary>
    /// The damage flag is only the state at the time of the message; the controller can work it out
    /// again from the buildings' levels.
    /// </summary>
    public static CraftingPlanModel ParsePlanCommand(MMessage msg)
    {
        // Read ahead of the model because both the id and the dates come from it. Two plans with
        // the same start would get the same id.
        var dates = BaseFeatureParser.ParseFeatureDates(msg, 1, 2, NoDate, NoDate);
        return new()
        {
            // Plans are told apart by their start.
            id = (int)dates.startDate,
            dates = dates,
            assetPaths = ParseCraftingAssetPaths(msg.GetComp(3)),
            targetNumTiers = msg.GetInt(4),
            planJackpot = ParseGoods(msg, 5),
            upgradeJackpots = QuillmarGoodsParamsParser.ParseMultipleGoodsLists(msg.GetComp(6)),
            spinBalance = msg.GetLong(7),
            slotsMultipliers = msg.GetComp(8).ToIntList(),
            isTierDamaged = msg.GetInt(9) == 1,
        };
    }

    /// <summary>
    /// The first group holds bundles, the second images, and the order within each decides the
    /// field. Missing entries become null: with a single image, iconImagePath is set and both
    /// button images are null.
    /// </summary>
    public static CraftingAssetsPaths ParseCraftingAssetPaths(CompositeParam paths)
    {
        var bundles = Texts(paths, 0);
        var images = Texts(paths, 1);
        return new()
        {
            loungePath = bundles.ElementAtOrDefault(0),
            buttonBundlePath = bundles.ElementAtOrDefault(1),
            iconImagePath = images.ElementAtOrDefault(0),
            buttonImagePath = images.ElementAtOrDefault(1),
            secondButtonImagePath = images.ElementAtOrDefault(2),
        };
    }

    public static CraftingTablePlanConfigModel ParseCraftingTablePlanConfigModel(MMessage msg)
    {
        var tables = ParseAll(msg.GetComp(1), ParseCraftingTableConfigModel);
        // The second collection is a copy with the same entries, so adding to or removing from one
        // doesn't change the other.
        return new() { craftingConfigs = tables, configs = [.. tables] };
    }

    /// <summary>
    /// Indexes 3 and 4 are not read, yet they still take up places: the special flag stays at 5 and
    /// the spin limits at 8 and 9.
    /// </summary>
    public static CraftingTableConfigModel ParseCraftingTableConfigModel(CompositeParam entry) =>
        new()
        {
            minBet = entry.GetLong(0),
            maxBet = entry.GetLong(1),
            tableList = entry.GetComp(2).ToIntList(),
            isSpecial = entry.GetInt(5) == 1,
            gameVariants = entry.GetComp(6).ToStringList(),
            gameSubVariants = entry.GetComp(7).ToStringList(),
            minSpins = entry.GetInt(8),
            maxSpins = entry.GetInt(9),
        };

    /// <summary>
    /// The spin balance comes with the plan as well. The controller shows the plan's number and
    /// writes both when it changes, so the two have to be kept in step.
    /// </summary>
    public static CraftingProgressModel ParseProgressCommand(MMessage msg) =>
        new()
        {
            craftingTokensBalance = msg.GetLong(1),
            shieldsBalance = msg.GetInt(2),
            maxShields = msg.GetInt(3),
            spinBalance = msg.GetLong(4),
            planState = msg.GetString(5),
            tierState = msg.GetString(6),
            currentTier = msg.GetInt(7),
            tierBundlePath = ParsePath(msg, 8),
            buildings = ParseBuildings(msg.GetComp(9)),
            tierJackpot = ParseGoods(msg, 10),
            FTUEinitialCraftingTokens = msg.GetInt(11),
            FTUEInitialSpins = msg.GetInt(12),
            newsFeedModels = ParseNewsFeedModels(msg.GetComp(13)),
        };

    /// <summary>
    /// Entries that are no groups are an error here, not skipped, because buildings are addressed
    /// by their position. If entry 1 of three were dropped, the last building would answer to index
    /// 1 instead of 2.
    /// </summary>
    public static List<CraftingBuildingModel> ParseBuildings(CompositeParam? buildings) =>
        ParseAll(buildings, ParseBuilding);

    /// <summary>
    /// Levels lost to attacks are the reached level minus the current one: reached 4 and current 2
    /// means 2 broken levels. The maximum comes from the constant, and index 3 is not read.
    /// </summary>
    public static CraftingBuildingModel ParseBuilding(CompositeParam entry)
    {
        // Read first because it decides whether index 6 is parsed: only a damaged building names
        // the user who did it, and any other gets an empty user.
        var state = entry.GetString(0);
        return new()
        {
            state = state,
            currentLevel = entry.GetInt(1),
            reachedLevel = entry.GetInt(2),
            maxLevel = MaxLevel,
            cost = entry.GetInt(4),
            completeGoods = QuillmarGoodsParamsParser.ParseGoodsList(entry.GetComp(5)),
            damagingUser =
                state == CraftingBuildingModel.BUILDING_STATE_DAMAGED ? ParseUserModel(entry.GetComp(6)) : new(),
        };
    }

    /// <summary>
    /// Skips entries that are no groups, so the result can be shorter than the group received; a
    /// missing or empty group gives an empty list.
    /// </summary>
    public static List<NewsFeedModel> ParseNewsFeedModels(CompositeParam? news) =>
        ParseAll(news, ParseNewsFeedModel, onlyGroups: true);

    /// <summary>
    /// Serves both the news feed and the single message about an attack on the village, so the two
    /// must keep the same layout.
    /// </summary>
    public static NewsFeedModel ParseNewsFeedModel(CompositeParam entry)
    {
        var news = new NewsFeedModel
        {
            eventType = entry.GetString(0),
            user = new()
            {
                externalUserId = entry.GetLong(1),
                userName = entry.GetString(2),
                avatarId = entry.GetString(3),
            },
            timeStamp = entry.TryGetLong(4, 0),
        };
        // What index 5 holds depends on the event: four numbers about the building for an attack,
        // a group around a list of goods for a raid. For other events it isn't read, and those
        // fields keep their defaults.
        if (news.eventType == NewsFeedModel.EVENT_ATTACK)
        {
            var hit = entry.GetComp(5);
            news.wasShielded = hit.GetInt(0) == 1;
            news.BuildingIndex = hit.GetInt(1);
            news.BuildingCurrentLevel = hit.GetInt(2);
            news.BuildingCost = hit.GetInt(3);
        }
        else if (news.eventType == NewsFeedModel.EVENT_RAID)
            // The list of goods is empty when the raider has found nothing.
            news.raidTokens =
                QuillmarGoodsParamsParser.ParseGoodsList(entry.GetComp(5).GetComp(0)).GetFirstGood()?.Quantity ?? 0;
        return news;
    }

    /// <summary>
    /// Indexes start at 0 here, with the status, while the balances follow from 1. All fields are
    /// read whatever the status is; the controller checks it afterwards and ignores the rest unless
    /// it is 0.
    /// </summary>
    public static SlotsRoleModel ParseCraftingSlotsRole(MMessage msg)
    {
        // The list is created first because this call fills a list it is given, unlike the helper
        // used for displayPrizes, which returns one.
        var awarded = new QuillmarGoodsList();
        QuillmarGoodsParamsParser.ParseGoods(msg.GetComp(5), awarded);
        return new()
        {
            status = msg.GetInt(0),
            craftingTokenBalance = msg.GetLong(1),
            shieldsBalance = msg.GetInt(2),
            spinBalance = msg.GetLong(3),
            displayPrizes = ParseGoods(msg, 4),
            awardedPrizes = awarded,
        };
    }

    /// <summary>
    /// The buildings are read strictly, since an attack names its target by index, while the two
    /// lists of users leave out entries that are no groups.
    /// </summary>
    public static CraftingAttackedUserModel ParseAttackedUserCommand(MMessage msg) =>
        new()
        {
            AttackedUserModel = new()
            {
                externalUserId = msg.GetLong(1),
                internalUserId = msg.GetInt(2),
                userName = msg.GetString(3),
                avatarId = msg.GetString(4),
            },
            userTierBundlePath = ParsePath(msg, 5),
            userBuildings = ParseBuildings(msg.GetComp(6)),
            revengeUserList = ParseUsersModels(msg.GetComp(7)),
            fbFriendsUserList = ParseUsersModels(msg.GetComp(8)),
        };

    public static List<UserModel> ParseUsersModels(CompositeParam? users) =>
        ParseAll(users, ParseUserModel, onlyGroups: true);

    /// <summary>
    /// Fewer than two values give an empty user instead of an error. From two on, id and name are
    /// taken, and the rest is optional: a group with just those two gets an empty avatar, can't be
    /// attacked and has the internal id 0.
    /// </summary>
    public static UserModel ParseUserModel(CompositeParam entry) =>
        entry.Count < 2
            ? new()
            : new()
            {
                externalUserId = entry.GetLong(0),
                userName = entry.GetString(1),
                avatarId = entry.TryGetString(2, ""),
                isAttackable = entry.TryGetInt(3, 0) != 0,
                internalUserId = entry.IsEmpty(4) ? 0 : entry.GetInt(4),
            };

    /// <summary>
    /// The multiplied goods are read from the message, not calculated here from the stake.
    /// </summary>
    public static CraftingAttackModel ParseAttackCommand(MMessage msg) =>
        new()
        {
            craftingTokenBalance = msg.GetLong(1),
            awardedGoods = ParseGoods(msg, 2),
            multipliedAwardedGoods = ParseGoods(msg, 3),
            wasShielded = msg.GetInt(4) == 1,
        };

    public static CraftingRaidModel ParseRaidCommand(MMessage msg) =>
        new()
        {
            UserModel = new()
            {
                externalUserId = msg.GetLong(1),
                userName = msg.GetString(2),
                avatarId = msg.GetString(3),
            },
            craftingTokenBalance = msg.GetLong(4),
            awardedGoods = ParseGoods(msg, 5),
            multipliedAwardedGoods = ParseGoods(msg, 6),
            grandGoods = ParseGoods(msg, 7),
        };

    /// <summary>
    /// The building has the same layout as in the progress message and is a complete new model, to
    /// be matched to the village by buildingIndex.
    /// </summary>
    public static CraftingModifyBuildingModel ParseCraftingModifyBuilding(MMessage msg) =>
        new()
        {
            tierState = msg.GetString(1),
            buildingIndex = msg.GetInt(2),
            building = ParseBuilding(msg.GetComp(3)),
            craftingTokensBalance = msg.GetLong(4),
        };

    public static CraftingCollectTierJackpotModel ParseCraftingTierCollectionCommand(MMessage msg) =>
        new(msg.GetString(1), ParseJackpot(msg, 2));

    public static CraftingCollectPlanJackpotModel ParseCraftingPlanCollectionCommand(MMessage msg) =>
        new(msg.GetString(1), ParseJackpot(msg, 2));

    /// <summary>
    /// The arguments go by position, and the first and third are both long, so swapping them would
    /// still compile.
    /// </summary>
    public static CraftingSpinsAwardedNotificationModel ParseSpinsNotification(MMessage msg) =>
        new(msg.GetLong(1), msg.GetInt(2), msg.GetLong(3));

    public static CraftingFtueCompletedModel ParseCraftingFtueCompleted(MMessage msg) => new(msg.GetInt(0));

    public static VillageAttackedModel ParseVillageAttackedCommand(MMessage msg) =>
        new(ParseNewsFeedModel(msg.GetComp(1)));

    private static QuillmarGoodsList ParseGoods(MMessage msg, int index) =>
        QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(index));

    /// <summary>
    /// Unlike ParseGoods, this tells an absent prize from a list of goods, so callers must expect
    /// null.
    /// </summary>
    private static QuillmarGoodsList? ParseJackpot(MMessage msg, int index)
    {
        // The cast yields null for a value that is no group, which then ends as no jackpot, just
        // like an empty group.
        var goods = msg[index] as CompositeParam;
        return goods.IsEmptyComp() ? null : QuillmarGoodsParamsParser.ParseGoodsList(goods!);
    }

    /// <summary>Reads the name of a skin, without the braces of the group around it.</summary>
    private static string ParsePath(MMessage msg, int index) => msg.GetComp(index)[0].ToString()!.Trim('{', '}');

    /// <summary>
    /// A missing or empty group becomes an empty list, which lets the caller look up any position
    /// and get null.
    /// </summary>
    private static List<string> Texts(CompositeParam paths, int index) =>
        paths.ContainsComp(index) && !paths.IsEmptyComp(index) ? paths.GetComp(index).ToStringList() : [];

    /// <param name="onlyGroups">Whether entries that are no groups are left out; otherwise they are an error.</param>
    private static List<T> ParseAll<T>(CompositeParam? list, Func<CompositeParam, T> parse, bool onlyGroups = false) =>
        list.IsEmptyComp() ? []
        : onlyGroups ? [.. list!.Params.OfType<CompositeParam>().Select(parse)]
        : [.. list!.Params.Select((_, index) => parse(list.GetComp(index)))];
}
