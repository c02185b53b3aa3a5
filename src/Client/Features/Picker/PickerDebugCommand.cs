namespace Kestrune.Client.Features.Picker;

/// <summary>What the server can be asked to change in a player's picker.</summary>
public sealed class PickerDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "X5";

    public static MMessage PurgeUserPlan(int planId) => QuillmarMessages.Create(CODE, 0, planId);

    public static MMessage SetMiniJackpotItem(int planId, int type, int quantity) =>
        QuillmarMessages.Create(CODE, 1, planId, QuillmarMessages.Group(type, quantity));

    public static MMessage SetItemBalance(int planId, int balance) =>
        QuillmarMessages.Create(CODE, 2, planId, QuillmarMessages.Group(balance));

    public static MMessage FillBar(int planId) => QuillmarMessages.Create(CODE, 3, planId);

    public static MMessage SetTier(int planId, int tier) =>
        QuillmarMessages.Create(CODE, 4, planId, QuillmarMessages.Group(tier));

    public static MMessage AlmostCompleteTier() => QuillmarMessages.Create(CODE, 5);
}
