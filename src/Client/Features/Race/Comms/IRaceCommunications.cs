namespace Kestrune.Client.Features.Race;

/// <summary>
/// Sends the race's requests, over the game's connection or over HTTP. The controller gets the answers. A returned promise is
/// settled when the answer was handled, or none came.
/// </summary>
public interface IRaceCommunications
{
    void SendGetRacePlanCommand();

    void SendGetPlanProgressCommand();

    IPromise AssignUserToRaceCommand();

    IPromise SendCollectWinningScreenCommand();

    IPromise SendCollectLosingScreen();

    void SendGetTableConfigCommand();

    // Requests for cheats.

    void PurgePlan();

    void InstantWin();

    void InstantLose();

    void SetUserItems(int amount);

    void SetOpponentsItemsBalance(List<int> numbersList);

    void SetTimer(int minutes);

    void RaceNotification();
}
