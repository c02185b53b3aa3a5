namespace Kestrune.Client.Features.Framework;

/// <summary>The tables to which an entry of a feature's plan applies.</summary>
public class BaseTableConfigData
{
    public long minBet { get; set; }

    public long maxBet { get; set; }

    /// <summary>The tables' ids; -1 in the first place stands for every table.</summary>
    public List<int> tableList { get; set; } = [];

    public int specialTableType { get; set; }

    /// <summary>The kinds of game that count; all kinds when the set is empty.</summary>
    public HashSet<string> variants { get; set; } = [];

    public HashSet<string> subvariants { get; set; } = [];
}
