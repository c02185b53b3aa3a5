/*
 * Puts mission cheats into the cheat panel. The tester's rows either open a popup, send a message
 * that the command class builds, or run a made-up status command inside the client. The rows that
 * change the server's data hand GetMissions to Cheat along with their message, because the lobby's
 * missions only show the change once they were asked for again.
 */
namespace Kestrune.Client.Features.Missions;

/// <summary>The messages of cheats that change a player's mission on the server.</summary>
public sealed class MissionDebugCommand() : FeatureDebugCommand(CODE)
{
    /// <summary>
    /// The base class and the messages below share this code, so both sides of the cheat stay in
    /// step.
    /// </summary>
    private const string CODE = "XM";

    public static MMessage Restart() => QuillmarMessages.Create(CODE, 0);

    /// <summary>
    /// The number after the code selects the action, and arguments follow it: SetCount(5) creates a
    /// message with 1 and then 5.
    /// </summary>
    public static MMessage SetCount(int count) => QuillmarMessages.Create(CODE, 1, count);

    public static MMessage AlmostComplete() => QuillmarMessages.Create(CODE, 2);

    public static MMessage CompleteAll() => QuillmarMessages.Create(CODE, 3);
}

/// <summary>The challenges' rows in the cheat panel.</summary>
[CheatClass("Missions")]
public sealed class MissionTester : FeatureTester<MissionTester>
{
    [CheatMethod(ClosesPanel = true)]
    public static void OpenChallenges() => Bg.C.missions.OpenChallenges();

    [CheatMethod(ClosesPanel = true)]
    public static void OpenCurrentChallenge() =>
        Bg.C.popups.DisplayPopup(() => ActiveChallengesPopup.CreateAsync(), PopupDisplayMode.ShowAndRemove).Done();

    /// <summary>
    /// Skips the interval check of GetMissionData, so repeated presses each try to send a request.
    /// </summary>
    [CheatMethod]
    public static void GetMissions() => Bg.C.missions.SendGetMissionDataCommand();

    [CheatMethod]
    public static void RestartMission() => Cheat(MissionDebugCommand.Restart(), GetMissions);

    [CheatMethod]
    public static void SetChallengeCount(int count) => Cheat(MissionDebugCommand.SetCount(count), GetMissions);

    [CheatMethod]
    public static void AlmostCompleteChallenge() => Cheat(MissionDebugCommand.AlmostComplete(), GetMissions);

    [CheatMethod]
    public static void CompleteAllChallenges() => Cheat(MissionDebugCommand.CompleteAll(), GetMissions);

    /// <summary>Advances the challenge for which the running game counts, as a message of the server would.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void AdvanceChallengeInGame()
    {
        // Both ids are 0 while no challenge is known for the game; the lookup then normally finds
        // nothing and the row does nothing.
        var (mission, id) = (Bg.C.missions.gameMissionId, Bg.C.missions.gameChallengeId);
        // The model is only read here: from a count of 4 the command carries 5, and handling the
        // command is left to the commander.
        if (Bg.M.lobby.GetChallengeById(mission, id) is { } challenge)
            Bg.C.commander.ExecuteCommand(
                BgMessages.Create<PlayerStatusCommand>(
                    Bg.M.game.gameId,
                    Bg.M.game.playerColor.ToServerValue(),
                    PlayerStatusCommand.STATUS_PLAYER_CHALLENGE_VALUE_CHANGED,
                    QuillmarMessages.Group(mission, id, challenge.currentCount + 1)
                )
            );
    }
}
