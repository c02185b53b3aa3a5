namespace Kestrune.Client.Features.Tutorial;

/// <summary>Which lesson a teaching game is.</summary>
public class GameTutorialModel
{
    public int tierOrderId { get; set; }

    public string? tutorialType { get; set; }
}
