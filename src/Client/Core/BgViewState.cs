namespace Kestrune.Client.Core;

/// <summary>Which screen is shown. Both kinds of tournament lobby share one state.</summary>
public enum BgViewState
{
    Lobby = 0,
    Game = 1,
    TourneyPyramid = 2,
    TourneyLobby = 3,
    TourneyWaitingRoom = 4,
    SeriesFindPlayer = 5,
}
