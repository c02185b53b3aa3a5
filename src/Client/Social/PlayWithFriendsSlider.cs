namespace Kestrune.Client.Social;

/// <summary>The panel in which a friend's invitation comes in.</summary>
public class PlayWithFriendsSlider : BgViewBehaviour
{
    /// <summary>Over what it comes in.</summary>
    public enum State
    {
        IN_GAME_INVITE_STATE = 2,
        IN_END_GAME_STATE = 4,
    }
}
