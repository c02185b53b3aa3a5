namespace Kestrune.Client.Social;

/// <summary>Opens the friends' screen, where the player can invite others.</summary>
public class SocialController
{
    public void ShowInviteFriendsPopup(bool fifo) =>
        Bg.C.popups.AddPopUp(SocialPopup.Create(SocialPopup.Tab.Invite), fifo);
}
