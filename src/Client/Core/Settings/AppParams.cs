using System.Text.Json.Serialization;

namespace Kestrune.Client.Core;

/// <summary>How the program runs.</summary>
public sealed record AppParams
{
    /// <summary>Width and height for which gestures are measured.</summary>
    public int[] referenceResolution { get; init; } = [1280, 720];

    /// <summary>Frames a second; a display that shows them in another rhythm gets the nearest that it can.</summary>
    public int targetFrameRate { get; init; } = 60;

    /// <summary>Away for longer, the player comes back to a fresh lobby.</summary>
    public float backgroundSessionTimeoutSec { get; init; } = 180;

    /// <summary>Where newer versions of the program are.</summary>
    public string storeUrl { get; init; } = "";

    public float inactivityTimeoutSeconds { get; init; } = 1800;

    /// <summary>Away for longer, the player gets new messages.</summary>
    public int imsRefreshIntervalMinutes { get; init; } = 15;
}

/// <summary>How the configuration document is fetched.</summary>
public sealed record ConfigXMLParams
{
    /// <summary>Number of the last attempt; the first one is 0.</summary>
    public int maxLoadAttempts { get; init; } = 30;

    /// <summary>Developers read the document from a file of the shipped content instead.</summary>
    public bool useLocal { get; init; }

    public string localXMLPath { get; init; } = "";
}

/// <summary>The texts that are there before any have been fetched.</summary>
public sealed record LangParams
{
    /// <summary>The language of the shipped texts.</summary>
    public string defaultTextmap { get; init; } = "en";
}

/// <summary>Switches for people who look for faults; a released program ignores them.</summary>
public sealed record DebugParams
{
    /// <summary>The program was started for developers; no file can say so.</summary>
    [JsonIgnore]
    public bool isOn { get; set; }

    /// <summary>Every explanation is given each time that somebody asks for it.</summary>
    public bool forceTooltipsDisplay { get; set; }

    public bool fastInactivty { get; set; }
}
