/*
 * Offers cheats that change the player's quest on the server or show it on the client.
 * QuestDebugCommand only builds the messages, in which the first number after the code chooses the
 * action. QuestsTester hands them to Cheat with a follow-up, mostly GetQuest, which requests the
 * quest data anew. Its public methods without CheatMethod are the ones that QuestsCheatsView
 * connects to its buttons.
 */
namespace Kestrune.Client.Features.Quests;

/// <summary>Creates the messages of cheats that change the player's quest on the server.</summary>
public sealed class QuestDebugCommand() : FeatureDebugCommand(CODE)
{
    /// <summary>
    /// Given to the base class and put at the head of each message, so both must use the same
    /// value.
    /// </summary>
    private const string CODE = "XQ";

    public static MMessage Restart() => QuillmarMessages.Create(CODE, 0);

    public static MMessage SetPoints(int points) => QuillmarMessages.Create(CODE, 1, points);

    public static MMessage AlmostCompleteStage() => QuillmarMessages.Create(CODE, 2);

    public static MMessage Choose(int quest) => QuillmarMessages.Create(CODE, 4, quest);

    public static MMessage SetMomentum(int points) => QuillmarMessages.Create(CODE, 3, points);
}

/// <summary>The quest's rows in the cheat panel.</summary>
[CheatClass("Dice quest")]
public sealed class QuestsTester : FeatureTester<QuestsTester>
{
    [CheatMethod(ClosesPanel = true)]
    public static void OpenQuest() => Bg.C.quest.OpenDiceQuest(show: true, fifo: true);

    [CheatMethod]
    public static void GetQuest() => Bg.C.quest.SendGetDiceQuestDataCommand();

    /// <summary>Logs the present quest, and how much of each of its stages is done.</summary>
    [CheatMethod]
    public static void LogQuest()
    {
        // Without a present quest, nothing is logged.
        if (Bg.C.quest.ResolveCurrentQuest() is { } quest)
            Bg.Report($"{quest}\n{DescribeSteps(quest)}");
    }

    [CheatMethod]
    public static void RestartQuest() => Cheat(QuestDebugCommand.Restart(), GetQuest);

    /// <summary>Chooses a quest by its number in the server's plan, from 1.</summary>
    [CheatMethod]
    public static void ChooseQuest(int quest) => Cheat(QuestDebugCommand.Choose(quest), GetQuest);

    [CheatMethod]
    public static void SetQuestPoints(int points) => Cheat(QuestDebugCommand.SetPoints(points), GetQuest);

    [CheatMethod]
    public static void AlmostCompleteStage() => Cheat(QuestDebugCommand.AlmostCompleteStage(), GetQuest);

    [CheatMethod]
    public static void SetMomentum(int points) => Cheat(QuestDebugCommand.SetMomentum(points), GetQuest);

    /// <summary>
    /// The follow-up here is a login, not a request for the quest.
    /// </summary>
    public static void SetUserLevel(int userLevel) =>
        Cheat(AlbumDebugCommand.SetUserLevel(userLevel), AdminInventoryTester.LogIn);

    public static void ClearQuest() => Cheat(AlbumDebugCommand.ClearQuest(), GetQuest);

    public static void AlmostFullStage(int questId, int stageId) =>
        Cheat(AlbumDebugCommand.AlmostFullStage(questId, stageId), GetQuest);

    /// <summary>
    /// Builds the boost on the client, as AwardQuestPointsCommand does from a message, with a fixed
    /// momentum factor of 1.5. Without a present quest, the quest's id is 0.
    /// </summary>
    [CheatMethod(ClosesPanel = true)]
    public static void ShowBag(int bag, int points) =>
        Bg.C.quest.AwardQuestBoost(new(Bg.C.quest.ResolveCurrentQuest()?.id ?? 0, bag, points, 1.5f));

    /// <summary>
    /// Writes a line for each step, counted from 0, whereas QuestStageModel.index starts at 1.
    /// </summary>
    private static string DescribeSteps(IQuestData quest) =>
        string.Join('\n', quest.stepGoods.Select((goods, step) => $"{step} {quest.GetStepState(step)} {goods}"));
}
