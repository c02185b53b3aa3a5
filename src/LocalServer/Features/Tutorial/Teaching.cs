namespace Kestrune.LocalServer.Features;

/// <summary>Ways to learn the game, numbered as on the wire.</summary>
public enum Teaching
{
    None = 0,

    /// <summary>Five lessons, and between them a room that tells how far one is.</summary>
    Onboarding = 1,

    /// <summary>One game with some explanations.</summary>
    Short = 2,

    /// <summary>The player is asked first how much he knows.</summary>
    Choice = 3,

    /// <summary>The same as the short one, after the choice.</summary>
    Alternative = 4,

    /// <summary>A game whose explanations can be skipped, and another one without any.</summary>
    TwoGames = 6,
}
