namespace Kestrune.Client.Debug;

/// <summary>The hints of the lobby, which otherwise come only once.</summary>
[CheatClass("Lobby")]
public static class LobbyTester
{
    /// <summary>Where the leagues are.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void ShowFtue() => Bg.V.lobby?.leaguesFtue.ShowFtue();

    /// <summary>Which table suits the player.</summary>
    [CheatMethod(ClosesPanel = true)]
    public static void ShowTableHint() => Bg.V.lobby?.AskToPlay();
}
