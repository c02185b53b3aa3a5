namespace Kestrune.Client.Features.Tutorial;

/// <summary>Tutorial games; none is waiting.</summary>
public class SchoolingController
{
    public bool isTutorialActive => false;

    /// <summary>Which lessons the player gets; 0 for none.</summary>
    public int planType => 0;
}
