namespace Kestrune.Client.Lobby;

/// <summary>What is played for at a table; the names are those of the wire.</summary>
public class TableGameType : Enumeration
{
    public static readonly TableGameType Tournament = new("T");
    public static readonly TableGameType Cash = new("C");

    private TableGameType(string name)
        : base(name) { }
}
