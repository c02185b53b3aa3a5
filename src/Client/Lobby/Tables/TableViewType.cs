namespace Kestrune.Client.Lobby;

/// <summary>How the lobby shows a table.</summary>
public class TableViewType : Enumeration
{
    public static readonly TableViewType Cash = new("cash");
    public static readonly TableViewType Tournament = new("tournament");

    private TableViewType(string name)
        : base(name) { }
}
