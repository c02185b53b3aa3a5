namespace Kestrune.Gallery;

/// <summary>The player's profile, and the choice of its picture.</summary>
public static class Profiles
{
    [Exhibit]
    public static void UserProfile(Node screen)
    {
        SampleLobby.Fill();
        var player = Bg.M.player;
        (player.gamePlayed, player.winRatio, player.winStreak, player.tournamentWin) = (128, 54, 3, 0);
        (player.biggestWin, player.highestBet, player.highestDouble, player.doubleOffer) = (1_250_000, 50_000, 16, 41);
        SampleLobby.Show();
        Show(UserProfilePopup.Create());
    }

    /// <summary>The profile of a newcomer, who hasn't played yet and can't edit it.</summary>
    [Exhibit]
    public static void UserProfileOfNewcomer(Node screen)
    {
        SampleLobby.Fill();
        var player = Bg.M.player;
        (player.nickname, player.level, player.balance, player.isNewUser) = ("Guest 1", 1, 2_000, true);
        SampleLobby.Show();
        Show(UserProfilePopup.Create());
    }

    [Exhibit]
    public static void AvatarShop(Node screen) => OpenShop();

    /// <summary>The player wants to leave with a new picture that isn't saved.</summary>
    [Exhibit(After = 1.5)]
    public static void AvatarShopQuestion(Node screen)
    {
        var shop = OpenShop();
        FrameHooks.OnEnterFrame(
            40,
            () =>
            {
                shop.Node.FindAll<Toggle>()[4].IsOn = true;
                shop.OnCloseClick();
            }
        );
    }

    [Exhibit(After = 1.5)]
    public static void AvatarShopSaved(Node screen)
    {
        var shop = OpenShop();
        FrameHooks.OnEnterFrame(40, () => shop.ShowMessageView(AvatarShopPopup.Status.OK));
    }

    private static AvatarShopPopup OpenShop()
    {
        SampleLobby.Fill();
        SampleLobby.Show();
        var shop = AvatarShopPopup.Create();
        Show(shop);
        // In the game, a server sends the profile pictures.
        FrameHooks.OnEnterFrame(
            20,
            () =>
            {
                foreach (var face in shop.Node.FindAll<AvatarView>())
                    face.model!.profilePicture = Bg.assets.content.Sprite($"avatars/{face.model.GetAvatarId()}");
            }
        );
        return shop;
    }

    private static void Show(BgPopupBase popup) => Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
}
