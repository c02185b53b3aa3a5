namespace Kestrune.LocalServer;

/// <summary>The kinds of game a table can offer.</summary>
public enum Variant
{
    Plain,

    /// <summary>The first double goes to 4.</summary>
    Wild,

    /// <summary>The first double goes to 8.</summary>
    Wilder,

    /// <summary>Who rolls a seven and can play it has another turn, with the higher of its dice as a double.</summary>
    LuckySeven,
}
