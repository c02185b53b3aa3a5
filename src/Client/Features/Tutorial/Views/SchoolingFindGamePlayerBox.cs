namespace Kestrune.Client.Features.Tutorial;

/// <summary>The card of one who is about to play a lesson: what he owns plays no part.</summary>
public sealed class SchoolingFindGamePlayerBox : FindGamePlayerBox
{
    public override void SetActivePlayerBalanceContainer(bool isActive) => base.SetActivePlayerBalanceContainer(false);
}
