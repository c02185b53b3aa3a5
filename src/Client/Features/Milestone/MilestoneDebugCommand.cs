namespace Kestrune.Client.Features.Milestone;

/// <summary>The messages of cheats that change a player's milestone road on the server.</summary>
public sealed class MilestoneDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "CX";
    private const int PURGE_USER_PLAN = 0;
    private const int SET_IN_GAME_ITEMS = 1;
    private const int SET_TIER = 2;

    public static MMessage PurgeUserPlan() => QuillmarMessages.Create(CODE, PURGE_USER_PLAN);

    public static MMessage SetInGameItems(int quantity) =>
        QuillmarMessages.Create(CODE, SET_IN_GAME_ITEMS, new[] { quantity });

    /// <param name="tier">The number of the tier, from 1.</param>
    public static MMessage SetTier(int tier) => QuillmarMessages.Create(CODE, SET_TIER, tier);
}
