namespace Kestrune.Client.Tournaments;

/// <summary>A look of the board that the player owns.</summary>
public class BoardModel
{
    public int id { get; set; }

    public string? name { get; set; }

    public int assetIndex { get; set; }
}
