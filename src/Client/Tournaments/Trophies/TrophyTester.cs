/*
 * Lets a tester change the player's trophies and skins through the server and see the result. Each
 * cheat hands Cheat a debug message and a follow-up that asks for the changed lists, since the
 * client's models are filled from the server's answers.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>Asks the server to change which trophies, dice and boards the player has, for tests.</summary>
public sealed class TrophyDebugCommand() : FeatureDebugCommand(CODE)
{
    private const string CODE = "XT";

    /// <summary>
    /// The number after the code picks the action: 0 wins a final, 1 loses it and 2 gives the
    /// skins.
    /// </summary>
    public static MMessage WinFinal(int tournament) => QuillmarMessages.Create(CODE, 0, tournament);

    public static MMessage LoseFinal(int tournament) => QuillmarMessages.Create(CODE, 1, tournament);

    public static MMessage GiveAllSkins() => QuillmarMessages.Create(CODE, 2);
}

/// <summary>The cheat panel's rows for the trophy room. Tournaments are counted from 1.</summary>
[CheatClass("Trophies")]
public sealed class TrophyTester : FeatureTester<TrophyTester>
{
    [CheatMethod(ClosesPanel = true)]
    public static void OpenTrophyRoom() =>
        Bg.C.trophies.OpenTrophiesPopup(null, PopupDisplayMode.ShowAndRemove).DoneQuietly();

    [CheatMethod]
    public static void WinFinal(int tournament) => Cheat(TrophyDebugCommand.WinFinal(tournament), Refresh);

    [CheatMethod]
    public static void LoseFinal(int tournament) => Cheat(TrophyDebugCommand.LoseFinal(tournament), Refresh);

    [CheatMethod]
    public static void GetAllDiceAndBoards() =>
        Cheat(
            TrophyDebugCommand.GiveAllSkins(),
            () =>
            {
                Bg.C.quest.SendGetDiceDataCommand();
                Bg.C.quest.SendGetBoardsDataCommand();
            }
        );

    /// <summary>
    /// Sends both requests directly, because TrophiesController.Refresh holds back requests that
    /// come within 30 seconds of the last.
    /// </summary>
    private static new void Refresh()
    {
        Bg.C.comms.Send(BgMessages.Create<GetCupsCommand>());
        Bg.C.comms.Send(BgMessages.Create<GetTrophiesCommand>());
    }
}
