namespace Kestrune.Client.Features.Tutorial;

/// <summary>Tutorial games; none is waiting.</summary>
public class SchoolingController
{
    public bool isTutorialActive => false;
}
