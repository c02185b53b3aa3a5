namespace Kestrune.LocalServer.Features;

/// <summary>The states of plans, tiers and tasks, as letters that clients know. Some features have further ones.</summary>
internal static class States
{
    public const string Locked = "L";
    public const string InProgress = "I";

    /// <summary>Complete. If there is a prize, it waits for the player.</summary>
    public const string Complete = "C";

    /// <summary>Complete, with no prize left to collect.</summary>
    public const string Awarded = "A";

    /// <summary>The plan's great prize is paid, and the plan goes on for smaller ones.</summary>
    public const string Again = "R";
}
