namespace Kestrune.Client.Features.PiggyEvolution;

/// <summary>The messages of cheats that change a player's piggy bank on the server.</summary>
public sealed class PiggyEvolutionDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "X6";

    /// <summary>The highest filling in per cent, which is more than full.</summary>
    private const int HighestRate = 101;

    public static MMessage PurgeUserPlan() => QuillmarMessages.Create(CODE, 0);

    public static MMessage SetUserTier(int tier) => QuillmarMessages.Create(CODE, 1, tier);

    /// <param name="fillRate">How full the piggy bank should be, in per cent.</param>
    public static MMessage SetFillRate(int fillRate) =>
        QuillmarMessages.Create(CODE, 2, Math.Clamp(fillRate, 0, HighestRate));
}
