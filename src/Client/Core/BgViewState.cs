namespace Kestrune.Client.Core;

/// <summary>The screens that follow the splash screen. Both kinds of tournament lobby share one value.</summary>
public enum BgViewState
{
    Lobby = 0,
    Game = 1,
    TourneyPyramid = 2,
    TourneyLobby = 3,
    TourneyWaitingRoom = 4,
    SeriesFindPlayer = 5,
}
