namespace Kestrune.Client.Core;

/// <summary>The screens that can be shown. Both kinds of tournament lobby share one value.</summary>
public enum BgViewState
{
    Lobby = 0,
    Game = 1,
    TourneyPyramid = 2,
    TourneyLobby = 3,
    TourneyWaitingRoom = 4,
    SeriesFindPlayer = 5,
}
