/*
 * Builds the cheat messages that BattlepassTester sends: the shared code, a number that picks the
 * action, then the pass type and any new value.
 */
namespace Kestrune.Client.Features.BattlePass;

/// <summary>The cheats with which the server changes a player's battle pass.</summary>
public sealed class BattlepassDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "FX";

    public static MMessage PurgePlan(int featureType) => QuillmarMessages.Create(CODE, 0, featureType);

    public static MMessage SetBalance(int featureType, int quantity) =>
        QuillmarMessages.Create(CODE, 1, featureType, quantity);

    public static MMessage SetStage(int featureType, int quantity) =>
        QuillmarMessages.Create(CODE, 2, featureType, quantity);

    /// <summary>
    /// BattlepassTester follows this one with OnPlanEnd, while the other four lead to
    /// SendGetPlanCommand.
    /// </summary>
    public static MMessage EndPlan(int featureType) => QuillmarMessages.Create(CODE, 3, featureType);

    public static MMessage SetPremium(int featureType, bool isPremium) =>
        QuillmarMessages.Create(CODE, 4, featureType, isPremium);
}
