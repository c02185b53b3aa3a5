namespace Kestrune.LocalServer.Features;

/// <summary>The ways in which newcomers learn the game, numbered as clients know them.</summary>
public enum Teaching
{
    None = 0,

    /// <summary>Five lessons, with a room between them that shows the player's progress.</summary>
    Onboarding = 1,

    /// <summary>One game with some explanations.</summary>
    Short = 2,

    /// <summary>The player is first asked how well they know the game, and the answer decides how they are taught.</summary>
    Choice = 3,

    /// <summary>One game with some explanations, for a player who was asked how well they know the game.</summary>
    Alternative = 4,

    /// <summary>A game whose explanations can be skipped, and another one without any.</summary>
    TwoGames = 6,
}
