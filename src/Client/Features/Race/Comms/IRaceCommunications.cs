namespace Kestrune.Client.Features.Race;

/// <summary>
/// What the race asks, whoever answers: the game's server, or one over HTTP. The answers go to the controller; a promise settles
/// when that was done.
/// </summary>
public interface IRaceCommunications
{
    void SendGetRacePlanCommand();

    void SendGetPlanProgressCommand();

    IPromise AssignUserToRaceCommand();

    IPromise SendCollectWinningScreenCommand();

    void SendCollectLosingScreen();

    void SendGetTableConfigCommand();

    // What developers can change.

    void PurgePlan();

    void InstantWin();

    void InstantLose();

    void SetUserItems(int amount);

    void SetOpponentsItemsBalance(List<int> numbersList);

    void SetTimer(int minutes);

    void RaceNotification();
}
