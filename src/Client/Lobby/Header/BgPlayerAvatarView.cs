namespace Kestrune.Client.Lobby;

/// <summary>The player's own picture; a click on it opens their profile.</summary>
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
