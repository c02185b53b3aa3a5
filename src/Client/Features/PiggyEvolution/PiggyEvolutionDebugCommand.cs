namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>What the server can be asked to change in a player's piggy bank.</summary>
public sealed class PiggyEvolutionDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "X6";

    /// <summary>More than full.</summary>
    private const int HighestRate = 101;

    public static MMessage PurgeUserPlan() => QuillmarMessages.Create(CODE, 0);

    public static MMessage SetUserTier(int tier) => QuillmarMessages.Create(CODE, 1, tier);

    /// <param name="fillRate">In percent.</param>
    public static MMessage SetFillRate(int fillRate) =>
        QuillmarMessages.Create(CODE, 2, Math.Clamp(fillRate, 0, HighestRate));
}
