/*
 * Ties each of the race's message codes to a parser and to the controller method that takes the
 * result. The constructor registers these handlers, and the methods below only send. An answer
 * therefore reaches the controller through its registration, not through the method that asked for
 * it.
 */
namespace Kestrune.Client.Features.Race;

/// <summary>Sends the race's requests to the game's server, and passes the answers to the controller.</summary>
public sealed class RaceSocketComms : BaseSocketComms, IRaceCommunications
{
    private const int WinnersPrize = 0;
    private const int LosersPrize = 1;

    public RaceSocketComms(BaseRaceEvolutionController race)
        : base(race)
    {
        HasPlan("R1", RaceParser.ParsePlanCommand, race.OnPlanMessageReceived);
        // No method here asks for R2, so awards arrive without a request from this class.
        On("R2", BaseFeatureParser.ParseAward, race.OnAwardDataReceived, hasStatus: false);
        HasTables("R3");
        On("R4", RaceParser.ParseProgressCommand, race.OnPlanProgressMessageReceived);
        // R5 answers in the same format as R4, but has its own handler because joining is also
        // reported as an event.
        On("R5", RaceParser.ParseProgressCommand, race.OnAssignToRaceMessageReceived);
        On("R6", RaceParser.ParseCollectCommand, race.OnCollectionMessageReceived);
    }

    public void SendGetRacePlanCommand() => Send("R1");

    public void SendGetTableConfigCommand() => Send("R3");

    public void SendGetPlanProgressCommand() => Send("R4");

    public IPromise AssignUserToRaceCommand() => Send("R5");

    /// <summary>
    /// Both collect requests share R6 and its handler; only the number sent along tells the
    /// winner's screen from the loser's.
    /// </summary>
    public IPromise SendCollectWinningScreenCommand() => Send("R6", WinnersPrize);

    public IPromise SendCollectLosingScreen() => Send("R6", LosersPrize);

    public void PurgePlan() => Send(RaceDebugCommand.PurgePlan());

    public void InstantWin() => Send(RaceDebugCommand.InstantWin());

    public void InstantLose() => Send(RaceDebugCommand.InstantLose());

    public void SetUserItems(int amount) => Send(RaceDebugCommand.SetUserItems(amount));

    public void SetOpponentsItemsBalance(List<int> numbersList) =>
        Send(RaceDebugCommand.SetOpponentsItemsBalance(numbersList));

    public void SetTimer(int minutes) => Send(RaceDebugCommand.SetTimer(minutes));

    public void RaceNotification() => Send(RaceDebugCommand.RaceNotification());
}
