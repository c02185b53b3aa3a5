namespace Kestrune.Client.Tournaments;

/// <summary>Received with the pips that are left in each game of a tournament's pyramid.</summary>
public class GetTournamentRoundPIPsCommand : CommandBase
{
    public const int ROUND_NUMBER_IDX = 0;
    public const int PIPS_IDX = 1;

    public override string Code => "T5";

    public override void Execute(MMessage message)
    {
        if (message.IsEmptyComp(PIPS_IDX) || Bg.M.tournament.activeRound is not { pyramidPos: { } places } round)
            return;
        foreach (var (place, pips) in places.Zip(message.GetComp(PIPS_IDX).ToIntList()))
            place?.pips = pips;
        round.onPipsUpdate.SafeInvoke();
    }
}
