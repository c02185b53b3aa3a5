namespace Kestrune.Client.Lobby;

/// <summary>Helpers for reading tables from messages.</summary>
internal static class TableData
{
    /// <summary>The list of numbers at this position of a message; empty when it is missing.</summary>
    public static List<int> GetNumbers(this CompositeParam data, int position) =>
        data.IsEmpty(position) ? [] : data.GetComp(position).ToIntList();
}
