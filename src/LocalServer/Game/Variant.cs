namespace Kestrune.LocalServer;

/// <summary>The kinds of games that a table can offer.</summary>
public enum Variant
{
    Plain,

    /// <summary>Backgammon in which the first double goes to 4.</summary>
    Wild,

    /// <summary>Backgammon in which the first double goes to 8.</summary>
    Wilder,

    /// <summary>Backgammon in which a seven that can be played brings another turn, with a double of the higher die.</summary>
    LuckySeven,
}
