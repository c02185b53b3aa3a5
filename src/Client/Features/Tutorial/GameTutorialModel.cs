namespace Kestrune.Client.Features.Tutorial;

/// <summary>Tells which lesson of the tutorial a game is.</summary>
public class GameTutorialModel
{
    public int tierOrderId { get; set; }

    public string? tutorialType { get; set; }
}
