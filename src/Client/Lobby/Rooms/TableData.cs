namespace Kestrune.Client.Lobby;

/// <summary>Helpers for reading tables from messages.</summary>
internal static class TableData
{
    /// <summary>The numbers of a group; empty when the group is missing.</summary>
    public static List<int> GetNumbers(this CompositeParam data, int position) =>
        data.IsEmpty(position) ? [] : data.GetComp(position).ToIntList();
}
