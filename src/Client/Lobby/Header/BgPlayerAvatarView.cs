namespace Kestrune.Client.Lobby;

/// <summary>The picture of the player of this client; a click on it shows the profile.</summary>
public class BgPlayerAvatarView : AvatarView
{
    protected override void OnCreate()
    {
        base.OnCreate();
        SetModel(Bg.M.player);
        onProfileClick.Add(OnClick);
        SetInteractable(true);
    }

    private void OnClick()
    {
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
        SetInteractable(false);
        PlayerProfile.Show(PopupDisplayMode.ShowAndRemove).Finally(() => SetInteractable(true)).Done();
    }
}
