namespace Kestrune.Client.Features.Tutorial;

/// <summary>The card of a player before a lesson, without a balance, which doesn't matter there.</summary>
public sealed class SchoolingFindGamePlayerBox : FindGamePlayerBox
{
    public override void SetActivePlayerBalanceContainer(bool isActive) => base.SetActivePlayerBalanceContainer(false);
}
