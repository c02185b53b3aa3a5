/*
 * Adds the special tables in a message to the lobby, then raises one event for the whole batch.
 */
namespace Kestrune.Client.Comms;

/// <summary>The special tables that were asked for.</summary>
public class GetTablesDataCommand : CommandBase
{
    public const int TABLES_IDX = 0;

    public override string Code => "LZ";

    public override void Execute(MMessage message)
    {
        if (message.Count == 0 || message[TABLES_IDX] is not CompositeParam tables)
        {
            Bg.ReportError("GetTablesDataCommand --> tables comp is not comp");
            return;
        }
        // Entries with fewer than two values are skipped, and the update is raised even if none is
        // left.
        foreach (var table in tables.Params.OfType<CompositeParam>().Where(table => table.Count > 1))
            Bg.M.lobby.AddSpecialTable(TableReader.ReadSpecialTable(table));
        Bg.M.lobby.onSpecialRoomsDataUpdate.SafeInvoke();
    }
}
