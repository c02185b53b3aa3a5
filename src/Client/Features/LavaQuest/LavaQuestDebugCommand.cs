namespace Kestrune.Client.Features.LavaQuest;

/// <summary>The messages of cheats that change a player's lava quest on the server.</summary>
public sealed class LavaQuestDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "QX";
    private const int PURGE_PLAN = 0;
    private const int SET_CURRENT_STAGE = 1;
    private const int FALL = 2;

    public static MMessage PurgeUserPlan() => QuillmarMessages.Create(CODE, PURGE_PLAN);

    public static MMessage SetCurrentStage(int currentStage) =>
        QuillmarMessages.Create(CODE, SET_CURRENT_STAGE, currentStage);

    public static MMessage Fall() => QuillmarMessages.Create(CODE, FALL);
}
