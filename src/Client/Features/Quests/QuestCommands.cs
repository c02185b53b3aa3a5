/*
 * Reads three server messages, D1, D5 and D6, whose values are found by position. D1 builds a new
 * list of quests, stores it in Bg.M.quests and then sets the tags for the running quest. D6
 * replaces the boost configurations in the same model, while D5 passes a found bag straight to
 * Bg.C.quest. In D1, each quest is read on its own, so one that can't be read is reported and left
 * out, and the others are kept.
 */
namespace Kestrune.Client.Features.Quests;

/// <summary>Received with the player's quests and their stages.</summary>
public sealed class GetDiceQuestDataCommand : CommandBase
{
    public const int DICE_QUESTS_IDX = 0;

    /// <summary>
    /// From here to the list of tables, the indexes count inside the data of one quest, whereas
    /// DICE_QUESTS_IDX counts in the message itself.
    /// </summary>
    public const int DICE_QUEST_ID_IDX = 0;
    public const int DICE_QUEST_STAGES_NUMBER_IDX = 1;
    public const int QUEST_SKIN_ID_IDX = 2;
    public const int DICE_QUEST_START_DATE_IDX = 3;
    public const int DICE_QUEST_END_DATE_IDX = 4;
    public const int DICE_QUEST_STATUS_IDX = 6;
    public const int DICE_QUEST_CURRENT_STAGE_IDX = 7;
    public const int DICE_QUEST_MOMENTUM_IDX = 8;
    public const int DICE_QUEST_IS_SPECIAL_IDX = 9;
    public const int QUEST_TYPE_IDX = 10;
    public const int DICE_QUEST_COMPLETED_STAGES_DATA_IDX = 11;
    public const int DICE_QUEST_STAGES_PRIZES_LIST_IDX = 12;
    public const int DICE_QUEST_STAGES_TARGET_POINTS_IDX = 13;
    public const int DICE_QUEST_CONFIG_TYPE_IDX = 14;
    public const int DICE_QUEST_ASSETS_PATH_LIST_IDX = 15;
    public const int DICE_QUEST_NAME_IDX = 16;
    public const int DICE_QUEST_TABLES_LIST_IDX = 17;

    /// <summary>The index of the date at which the next quest begins, which only newer servers send.</summary>
    private const int NextQuestDate = 1;

    /// <summary>The index of the points for a win, which only newer servers send.</summary>
    private const int WinPoints = 18;

    // The indexes of the two lists of paths: those of skins, and those of single pictures.
    private const int Bundles = 0;
    private const int Images = 1;

    public override string Code => "D1";

    public override void Execute(MMessage message)
    {
        // Stays empty when the message has no quests, so that the model's former quests are then
        // replaced by none.
        var quests = new List<QuestModel>();
        if (message.ContainsComp(DICE_QUESTS_IDX))
            foreach (var data in message.GetComp(DICE_QUESTS_IDX).Params.OfType<CompositeParam>().NoneEmpty())
                try
                {
                    quests.Add(Read(data));
                }
                catch (Exception error)
                {
                    Bg.HandleError($"Parse DiceqQuest error. compp:{data} error:", error);
                }
        Bg.M.quests.nextQuestDate = message.TryGetLong(NextQuestDate);
        // Assigned only when all quests are read, because Read looks up the quest known so far
        // under the same id to carry over its shownPoints.
        Bg.M.quests.quests = quests;
        Bg.C.quest.SetTags(Bg.C.quest.GetRunningDiceQuest());
    }

    /// <summary>
    /// Throws when no QuestType has the name that was sent, and Execute then leaves the quest out.
    /// Optional values fall back to an empty text, an empty list, 0 or null instead.
    /// </summary>
    private static QuestModel Read(CompositeParam data)
    {
        var current = data.GetComp(DICE_QUEST_CURRENT_STAGE_IDX);
        var paths = Group(data, DICE_QUEST_ASSETS_PATH_LIST_IDX);
        // The server counts the present stage from 1, but currentStageIndex counts from 0: a 3 is
        // stored as 2. The points are 0 if the present stage's data has two values or fewer.
        var quest = new QuestModel
        {
            id = data.GetInt(DICE_QUEST_ID_IDX),
            stagesNum = data.GetInt(DICE_QUEST_STAGES_NUMBER_IDX),
            skinId = data.GetInt(QUEST_SKIN_ID_IDX),
            startDate = data.GetLong(DICE_QUEST_START_DATE_IDX),
            endDate = data.GetLong(DICE_QUEST_END_DATE_IDX),
            status = data.GetInt(DICE_QUEST_STATUS_IDX),
            isSpecial = data.GetBool(DICE_QUEST_IS_SPECIAL_IDX),
            questType = Enumeration.GetAll<QuestType>().First(type => type.name == data.GetString(QUEST_TYPE_IDX)),
            boostConfigType = data.TryGetString(DICE_QUEST_CONFIG_TYPE_IDX, QuestModel.CONFIG_END_GAME),
            inGameBundlePath = Path(paths, Bundles, 0),
            loungeBundlePath = Path(paths, Bundles, 1),
            boostIconPath = Path(paths, Images, 0),
            buttonImagePath = Path(paths, Images, 1),
            questName = data.TryGetString(DICE_QUEST_NAME_IDX, ""),
            tableList = Group(data, DICE_QUEST_TABLES_LIST_IDX)?.ToIntList() ?? [],
            winPoints = data.TryGetInt(WinPoints, 0),
            targetPointsList = Group(data, DICE_QUEST_STAGES_TARGET_POINTS_IDX)?.ToLongList() ?? [],
            currentStageIndex = current.GetInt(0) - 1,
            currentQuestPoints = current.Count > 2 ? current.GetLong(2) : 0,
            currentMomentumStage = Group(data, DICE_QUEST_MOMENTUM_IDX) is { } momentum ? ReadMomentum(momentum) : null,
            shownPoints = Bg.C.quest.GetDiceQuestById(data.GetInt(DICE_QUEST_ID_IDX))?.shownPoints,
        };
        var (states, prizes) = (
            Rows(data, DICE_QUEST_COMPLETED_STAGES_DATA_IDX),
            Rows(data, DICE_QUEST_STAGES_PRIZES_LIST_IDX)
        );
        // Rows are matched by the stage's number and not by their place in the list, so they may
        // come in any order or be missing. If a number occurs twice, Find takes the first row.
        for (var number = 1; number <= quest.stagesNum; number++)
        {
            var stage = ReadStage(quest, number, current);
            // This comes after ReadStage, so an id from the row of states replaces the one that
            // the present stage's data gave.
            if (states.Find(row => row.GetInt(1) == number) is { } state)
                (stage.stageId, stage.state) = (state.GetInt(0), state.GetString(2));
            if (prizes.Find(row => row.GetInt(0) == number) is { } prize)
                stage.goods = QuillmarGoodsParamsParser.ParseGoodsList(prize.GetComp(1));
            quest.questStages.Add(stage);
        }
        return quest;
    }

    /// <summary>
    /// Finds where a stage starts and ends, in points counted from the quest's start. The present
    /// stage has its own data, which goes before the list of targets. For the others, a stage
    /// starts at the target of the one before: with targets 100, 250 and 400, stage 1 runs from 0
    /// to 100 and stage 2 from 100 to 250. The list is used only if it has one target for each
    /// stage; otherwise both values are left unset.
    /// </summary>
    private static QuestStageModel ReadStage(QuestModel quest, int number, CompositeParam current)
    {
        var stage = new QuestStageModel { questId = quest.id, index = number };
        var targets = quest.targetPointsList;
        if (number == quest.currentStageIndex + 1 && current.Count > 2)
        {
            (stage.startingDicePoints, stage.targetDicePoints) = (current.GetLong(1), current.GetLong(3));
            stage.uvsLevels = Group(current, 5)?.ToIntList() ?? [];
            stage.stageId = current.TryGetInt(6, 0);
        }
        else if (targets.Count == quest.stagesNum)
            (stage.startingDicePoints, stage.targetDicePoints) = (
                number > 1 ? targets[number - 2] : 0,
                targets[number - 1]
            );
        return stage;
    }

    /// <summary>
    /// Makes the points relative to the start of the momentum stage: with a start of 100, a present
    /// value of 130 and a target of 180, the result is 30 of 80 points.
    /// </summary>
    private static MomentumStageModel ReadMomentum(CompositeParam data) =>
        new()
        {
            index = data.GetInt(0),
            currentPoints = data.GetInt(2) - data.GetInt(1),
            targetPoints = data.GetInt(3) - data.GetInt(1),
            endDate = data.GetLong(4),
            factor = data.GetFloat(5),
            nextStageFactor = data.GetFloat(6),
        };

    /// <summary>
    /// Gives an empty text when the paths, the list of this kind or the entry is missing, so
    /// callers needn't check for null.
    /// </summary>
    private static string Path(CompositeParam? paths, int kind, int index) =>
        paths == null || Group(paths, kind) is not { } list ? "" : list.ToStringList().ElementAtOrDefault(index) ?? "";

    /// <summary>
    /// Treats a missing composite and an empty one alike, as null, so that callers need only one
    /// fallback for both.
    /// </summary>
    private static CompositeParam? Group(CompositeParam data, int index) =>
        data.ContainsComp(index) && !data.IsEmpty(index) ? data.GetComp(index) : null;

    private static List<CompositeParam> Rows(CompositeParam data, int index) =>
        [.. (Group(data, index)?.Params ?? []).OfType<CompositeParam>().NoneEmpty()];
}

/// <summary>Received when the player has found a bag in the running game.</summary>
public sealed class AwardQuestPointsCommand : CommandBase
{
    public const int USER_ID = 0;
    public const int QUEST_ID = 2;
    public const int BAG_ID = 3;
    public const int QUEST_POINTS = 4;
    public const int MOMENTUM_FACTOR = 5;

    public override string Code => "D5";

    public override void Execute(MMessage message)
    {
        // The message names the player it is about; a bag of anyone else must not add to this
        // player's points.
        if (message.GetLong(USER_ID) != Bg.M.player.user_id)
            return;
        // At once, since the game's end may already wait, with a sum that includes these points.
        Bg.C.quest.AwardQuestBoost(
            new QuestBoostModel(
                message.GetInt(QUEST_ID),
                message.GetInt(BAG_ID),
                message.GetInt(QUEST_POINTS),
                message.GetFloat(MOMENTUM_FACTOR)
            )
        );
    }
}

/// <summary>Received with the bags that can be found at tables.</summary>
public sealed class GetQuestBoostConfigCommand : CommandBase
{
    private const string NonSpecial = "0";
    private const string OnlySpecial = "1";

    public override string Code => "D6";

    /// <summary>
    /// Replaces all configurations at once; a message without the list leaves none.
    /// </summary>
    public override void Execute(MMessage message) =>
        Bg.M.quests.boostConfigs = [
            .. (message.ContainsComp(0) ? message.GetComp(0).Params : [])
                .OfType<CompositeParam>()
                .NoneEmpty()
                .Select(Read),
        ];

    /// <summary>
    /// The tables come either as a list of ids or as a single number. Only -1 is kept, as the list
    /// [-1]; another number gives an empty list. Empty variants are dropped, and an unknown special
    /// type counts as All.
    /// </summary>
    private static QuestBoostConfigModel Read(CompositeParam data) =>
        new()
        {
            minBet = data.GetInt(0),
            maxBet = data.GetInt(1),
            tableList =
                data[2] is CompositeParam tables ? tables.ToIntList()
                : data.GetInt(2) == -1 ? [-1]
                : [],
            tableGameVariants = [.. data.GetComp(3).ToStringList().Where(variant => variant != "")],
            specialTableType = (int)(
                data.GetString(4) switch
                {
                    NonSpecial => SpecialTableType.NonSpecial,
                    OnlySpecial => SpecialTableType.OnlySpecial,
                    _ => SpecialTableType.All,
                }
            ),
            bagId = data.GetComp(5).GetString(0),
            bagMaxDp = data.GetComp(5).GetLong(1),
        };
}
