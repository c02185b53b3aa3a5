namespace Kestrune.Client.Social;

/// <summary>The events of which a player can share a picture with others.</summary>
public enum FaceookShareEventId
{
    LEVEL_UP_EVENT = 1,
    CASH_GAME_WIN_EVENT = 2,
    TOURAMENT_ROUND_WIN_EVENT = 3,
    TOURAMENT_WIN_EVENT = 4,
    CONTEST_WIN_EVENT = 5,
    PLAY_WITH_FRIEND_WIN_EVENT = 6,
    RACE_WIN_EVENT = 7,
    PIGGY_WIN_EVENT = 8,
    SERIE_WIN_EVENT = 10,
}
