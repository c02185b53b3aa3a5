namespace Kestrune.Client.Features.Tutorial;

/// <summary>Shows a player before a lesson begins. The balance is left out, since lessons have no stake.</summary>
public sealed class SchoolingFindGamePlayerBox : FindGamePlayerBox
{
    public override void SetActivePlayerBalanceContainer(bool isActive) => base.SetActivePlayerBalanceContainer(false);
}
