namespace Kestrune.LocalServer.Play;

/// <summary>The kinds of game a table can offer.</summary>
public enum Variant
{
    Plain,

    /// <summary>The first double goes to 4.</summary>
    Wild,

    /// <summary>The first double goes to 8.</summary>
    Wilder,

    /// <summary>Who rolls a sum of seven and can play it rolls again.</summary>
    LuckySeven,
}
