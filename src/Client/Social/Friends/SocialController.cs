namespace Kestrune.Client.Social;

/// <summary>Opens the screen of the friends.</summary>
public class SocialController
{
    public void ShowInviteFriendsPopup(bool fifo) =>
        Bg.C.popups.AddPopUp(SocialPopup.Create(SocialPopup.Tab.Invite), fifo);
}
