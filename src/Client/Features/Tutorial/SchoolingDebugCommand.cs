namespace Kestrune.Client.Features.Tutorial;

/// <summary>Creates the messages by which developers change their own tutorial.</summary>
public sealed class SchoolingDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "SX";

    public static MMessage PurgeUserPlan() => QuillmarMessages.Create(CODE, 0);

    public static MMessage SetUserTier(int tier) => QuillmarMessages.Create(CODE, 1, tier);

    public static MMessage SetUserPlan(ePlanType plan) => QuillmarMessages.Create(CODE, 2, (int)plan);
}
