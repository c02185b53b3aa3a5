namespace Kestrune.Client.Tournaments;

/// <summary>A skin for the board, owned by the player.</summary>
public class BoardModel
{
    public int id { get; set; }

    public string? name { get; set; }

    public int assetIndex { get; set; }
}
