namespace Kestrune.Client.Lobby;

/// <summary>Whether a table is for games for coins or for a tournament, by the letters that messages have for these.</summary>
public class TableGameType : Enumeration
{
    public static readonly TableGameType Tournament = new("T");
    public static readonly TableGameType Cash = new("C");

    private TableGameType(string name)
        : base(name) { }
}
