namespace Kestrune.Client.Debug;

/// <summary>Cheats that show hints of the lobby, even if they aren't due.</summary>
[CheatClass("Lobby")]
public static class LobbyTester
{
    /// <summary>Shows the hint at the leagues.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void ShowFtue()
    {
        if (Bg.V.lobby is { isDisplayed: true } lobby)
            lobby.leaguesFtue.ShowFtue();
    }

    /// <summary>Shows the hint at the table that suits the player. The room's middle table has no such hint.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void ShowTableHint() => Bg.V.lobby?.AskToPlay();
}
