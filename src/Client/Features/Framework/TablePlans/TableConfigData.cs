namespace Kestrune.Client.Features.Framework;

/// <summary>What games at certain tables bring for a feature.</summary>
public class TableConfigData : BaseTableConfigData
{
    public float itemsFactor { get; set; }

    public List<GameEvent> gameEvents { get; set; } = [];
}
