namespace Kestrune.Client.Features.Framework;

/// <summary>What a feature gives at certain tables.</summary>
public class TableConfigData : BaseTableConfigData
{
    public float itemsFactor { get; set; }

    public List<GameEvent> gameEvents { get; set; } = [];
}
