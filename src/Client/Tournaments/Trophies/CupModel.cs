namespace Kestrune.Client.Tournaments;

/// <summary>A kind of cup, and how many of them the player has won.</summary>
public class CupModel
{
    public int id { get; set; }

    public string? type { get; set; }

    public string? title { get; set; }

    public int rank { get; set; }

    public int quantity { get; set; }
}
