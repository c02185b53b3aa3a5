namespace Kestrune.LocalServer.Features;

/// <summary>How plans, tiers and tasks stand, by the letters of the wire. Some features have others beside them.</summary>
internal static class States
{
    public const string Locked = "L";
    public const string InProgress = "I";

    /// <summary>The prize waits.</summary>
    public const string Complete = "C";

    /// <summary>The prize is paid.</summary>
    public const string Awarded = "A";

    /// <summary>The great prize is paid, and the plan goes on for smaller ones.</summary>
    public const string Again = "R";
}
