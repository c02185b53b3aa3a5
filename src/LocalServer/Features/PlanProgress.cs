using System.Text.Json.Serialization;

namespace Kestrune.LocalServer.Features;

/// <summary>The base of a player's progress in one plan of a feature.</summary>
public abstract record PlanProgress
{
    /// <summary>
    /// The plan in which the player is. This is the running one, or another one that is still on the screen: the last one, which has
    /// just ended, or one to which a wrong clock had led.
    /// </summary>
    [JsonIgnore]
    public Plan Plan { get; internal set; } = null!;

    /// <summary>Whether the player has been given the goods with which the plan begins, if it has any.</summary>
    public bool IsWelcomed { get; set; }
}

/// <summary>
/// Marks a value of a player's progress with which the next plan begins, such as what the running game has brought so far. All
/// other values begin anew.
/// </summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class OutlastsPlanAttribute : Attribute;
