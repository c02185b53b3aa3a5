namespace Kestrune.Client.Tournaments;

/// <summary>The ring of a tournament, and the player's wins on the way to it.</summary>
public class TrophyModel
{
    public int tableId { get; set; }

    public int roomId { get; set; }

    public string? roomName { get; set; }

    public string? name { get; set; }

    public int minLevel { get; set; }

    public int bestOf { get; set; }

    public int totalSteps { get; set; }

    public int currentStep { get; set; }

    public int completeTrophies { get; set; }

    public bool locked { get; set; }
}
