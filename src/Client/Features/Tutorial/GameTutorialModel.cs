namespace Kestrune.Client.Features.Tutorial;

/// <summary>The lesson to which a teaching game belongs.</summary>
public class GameTutorialModel
{
    public int tierOrderId { get; set; }

    public string? tutorialType { get; set; }
}
