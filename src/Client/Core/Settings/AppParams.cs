using System.Text.Json.Serialization;

namespace Kestrune.Client.Core;

/// <summary>General settings of the program.</summary>
public sealed record AppParams
{
    /// <summary>Has no effect: the size of the layout is that of the scene.</summary>
    public int[] referenceResolution { get; init; } = [1280, 720];

    /// <summary>
    /// The frames per second that the game aims for. A display with another rate gets the nearest that it can show.
    /// </summary>
    public int targetFrameRate { get; init; } = 60;

    /// <summary>The seconds in the background after which the player's session has ended.</summary>
    public float backgroundSessionTimeoutSec { get; init; } = 180;

    /// <summary>The address of the page with newer versions of the program; empty when there is none.</summary>
    public string storeUrl { get; init; } = "";

    public float inactivityTimeoutSeconds { get; init; } = 1800;

    /// <summary>The shortest stay in the background, in minutes, after which the client asks for new messages.</summary>
    public int imsRefreshIntervalMinutes { get; init; } = 15;
}

/// <summary>Settings for the download of the configuration document.</summary>
public sealed record ConfigXMLParams
{
    /// <summary>The index of the last attempt to download the configuration. The first one has the index 0.</summary>
    public int maxLoadAttempts { get; init; } = 30;

    /// <summary>Whether the configuration is read from a shipped file, not downloaded. Only developers can use that.</summary>
    public bool useLocal { get; init; }

    public string localXMLPath { get; init; } = "";
}

/// <summary>Settings for the languages of the game.</summary>
public sealed record LangParams
{
    /// <summary>The code of the language that is used when the texts of the chosen one can't be loaded.</summary>
    public string defaultTextmap { get; init; } = "en";
}

/// <summary>Settings for developers. They have no effect for players.</summary>
public sealed record DebugParams
{
    /// <summary>Whether the program was started for developers. The settings file can't change it.</summary>
    [JsonIgnore]
    public bool isOn { get; set; }

    /// <summary>Whether tooltips that players see only once are shown every time.</summary>
    public bool forceTooltipsDisplay { get; set; }

    public bool fastInactivty { get; set; }
}
