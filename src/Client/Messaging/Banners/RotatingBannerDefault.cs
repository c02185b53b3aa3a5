namespace Kestrune.Client.Messaging;

/// <summary>Shown where there is no banner. A click leads to games with friends.</summary>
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
