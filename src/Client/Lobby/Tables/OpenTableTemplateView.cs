namespace Kestrune.Client.Lobby;

/// <summary>Shows the tables to which a popup of the message service leads, side by side: one, two or three.</summary>
public sealed class OpenTableTemplateView : BgViewBehaviour
{
    [FromView]
    private readonly SpecialTableView[] _tables_1 = null!,
        _tables_2 = null!,
        _tables_3 = null!;

    [FromView]
    private readonly TextField _rule = null!;

    /// <summary>Says before the tables' prizes that only one short game in a few brings them.</summary>
    [FromView]
    private readonly Node _events = null!;

    private IReadOnlyList<int> _tableIds = [];

    public void Init(IReadOnlyList<int> tableIds)
    {
        _tableIds = tableIds;
        _rule.SetTextMapping(RulesOf(tableIds) is { } rules ? $"table rule {rules}" : "open table text");
        listeners.Add(Bg.M.lobby, nameof(LobbyModel.onSpecialRoomsDataUpdate), UpdateView);
        UpdateView();
    }

    /// <summary>The rules of their own that all tables with these ids share; null when there are none.</summary>
    internal static string? RulesOf(IReadOnlyList<int> tableIds) =>
        Bg.M.lobby.GetTables(tableIds).Select(table => table.GetRules()).Distinct().ToList() is [{ Length: > 0 } only]
            ? only
            : null;

    private void UpdateView()
    {
        SpecialTableView[][] layouts = [_tables_1, _tables_2, _tables_3];
        if (layouts.ElementAtOrDefault(_tableIds.Count - 1) is not { } chosen)
        {
            Bg.ReportError("OpenTableTemplateView --> table count not supported");
            return;
        }
        foreach (var layout in layouts)
        foreach (var table in layout)
            table.Node.Active = layout == chosen;
        var tables = Bg.M.lobby.GetTables(_tableIds);
        _events.Active = tables.All(table => table.IsShortGame() && Bg.C.GetFeaturesAt(table).Any());
        foreach (var (view, table) in chosen.Zip(tables))
            view.Init(table, OpenTableRequestOrigin.Unknown);
    }
}
