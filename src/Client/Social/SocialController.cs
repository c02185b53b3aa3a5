namespace Kestrune.Client.Social;

/// <summary>The social screen.</summary>
public class SocialController
{
    public void ShowInviteFriendsPopup(bool fifo) { }
}
