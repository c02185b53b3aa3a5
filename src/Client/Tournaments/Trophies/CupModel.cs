namespace Kestrune.Client.Tournaments;

/// <summary>A cup, and how many of it the player holds.</summary>
public class CupModel
{
    public int id { get; set; }

    public string? type { get; set; }

    public string? title { get; set; }

    public int rank { get; set; }

    public int quantity { get; set; }
}
