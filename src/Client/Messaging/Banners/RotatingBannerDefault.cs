namespace Kestrune.Client.Messaging;

/// <summary>Stands in a place without banners, and leads to a game with friends.</summary>
public sealed class RotatingBannerDefault : BgViewBehaviour
{
    [FromView]
    private readonly Button _btnAction = null!;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(
            _btnAction.OnClick,
            () =>
                Bg
                    .C.popups.DisplayPopup(
                        () => BgIMSFactory.CreateSocialPopup(SocialPopup.Tab.PlayWithFriends),
                        PopupDisplayMode.ShowAndRemove
                    )
                    .Done()
        );
    }
}
