namespace Kestrune.Client.Lobby;

/// <summary>What the readers of tables share.</summary>
internal static class TableData
{
    /// <summary>The numbers of a group; none when it is empty or absent.</summary>
    public static List<int> GetNumbers(this CompositeParam data, int position) =>
        data.IsEmpty(position) ? [] : data.GetComp(position).ToIntList();
}
