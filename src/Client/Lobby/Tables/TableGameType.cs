namespace Kestrune.Client.Lobby;

/// <summary>
/// What is played at a table: games for coins or a tournament. The names are the letters that messages use.
/// </summary>
public class TableGameType : Enumeration
{
    public static readonly TableGameType Tournament = new("T");
    public static readonly TableGameType Cash = new("C");

    private TableGameType(string name)
        : base(name) { }
}
