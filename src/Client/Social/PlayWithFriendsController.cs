namespace Kestrune.Client.Social;

/// <summary>Games against friends; none is open.</summary>
public class PlayWithFriendsController
{
    public bool isFeatureOpen { get; set; }

    /// <summary>An invitation is being answered: no other table may be opened meanwhile.</summary>
    public bool disablePlayClick { get; set; }

    /// <summary>An invitation is on its way: no message may come before it.</summary>
    public bool blockPromotionPopups { get; set; }

    public bool disableTableBetClick { get; set; }

    public bool playWithFriendGameStarted { get; set; }

    /// <summary>A friend has asked during the game, and waits for an answer.</summary>
    public bool userHasOpenInvitation { get; set; }

    /// <summary>An invitation is on the screen.</summary>
    public bool IsSliderDisplayed() => false;

    public void SendDeclineRequest() { }

    public void ShowSlider(PlayWithFriendsSlider.State state) { }
}
