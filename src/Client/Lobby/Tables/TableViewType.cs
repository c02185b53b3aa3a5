namespace Kestrune.Client.Lobby;

/// <summary>The kinds of tables for which the lobby has views.</summary>
public class TableViewType : Enumeration
{
    public static readonly TableViewType Cash = new("cash");
    public static readonly TableViewType Tournament = new("tournament");

    private TableViewType(string name)
        : base(name) { }
}
