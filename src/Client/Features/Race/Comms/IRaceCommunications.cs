namespace Kestrune.Client.Features.Race;

/// <summary>
/// The race's requests, which are answered by the game's server or by one over HTTP. The answers go to the controller, and a
/// promise is settled when they were handled, or none came.
/// </summary>
public interface IRaceCommunications
{
    void SendGetRacePlanCommand();

    void SendGetPlanProgressCommand();

    IPromise AssignUserToRaceCommand();

    IPromise SendCollectWinningScreenCommand();

    void SendCollectLosingScreen();

    void SendGetTableConfigCommand();

    // The requests of cheats.

    void PurgePlan();

    void InstantWin();

    void InstantLose();

    void SetUserItems(int amount);

    void SetOpponentsItemsBalance(List<int> numbersList);

    void SetTimer(int minutes);

    void RaceNotification();
}
