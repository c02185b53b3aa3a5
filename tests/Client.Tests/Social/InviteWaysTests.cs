using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Social;

/// <summary>Ways to invite friends, and the picture of friends who have none of their own.</summary>
public sealed class InviteWaysTests
{
    [Fact]
    public void A_friend_without_a_picture_gets_the_usual_one()
    {
        using var client = new ClientStage(settings: new() { facebook = new() { default_facebook_image = "gem" } });
        var (friend, nobody) = (
            new AvatarView.AnonymusUserModel("7", null),
            new AvatarView.AnonymusUserModel("0", null)
        );
        friend.DownloadImage().DoneQuietly();
        nobody.DownloadImage().DoneQuietly();
        Assert.Equal(("gem", ""), ($"{friend.profilePicture}", $"{nobody.profilePicture}"));
    }

    [Fact]
    public void What_was_only_copied_can_still_be_mailed()
    {
        using var client = new ClientStage();
        var popup = PlayWithFriendsInvitaionPopup.Create(
            new() { nickname = "Ben" },
            PlayWithFriendsInvitaionPopup.PopupState.INVITATION_SENT
        );
        Bg.C.popups.AddPopUp(popup, fifo: true);
        client.Run(1);
        popup.Node.FindAll<InviterBase>().First(way => way is NativeInviter).button.Click();
        client.Run(0.1);
        Assert.Contains(popup.Node.FindAll<InviterBase>(), way => way is MailInviter);
        Assert.Contains(
            popup.Node.FindAll<TextField>(),
            field => field.text == Bg.M.text.GetText("invite friends copied")
        );
    }

    /// <summary>An invitation can be posted only if the settings name a site for posts.</summary>
    [Theory]
    [InlineData("", "copy mail")]
    [InlineData("https://posts.example", "copy mail twitter")]
    public void Invitations_go_out_where_something_takes_them(string site, string ways)
    {
        using var client = new ClientStage(settings: new() { social = new() { twitterUrl = site } });
        Uri? opened = null;
        Browser.Opener = address => (opened = address) != null;
        var view = Views.Show("social", client.Stage.Scene.Root).Descendant("shareButtons")!;
        view.Get<ShareButtonsView>()!.SetModel("share content subject", "share content body");
        client.Run(0.1);
        var shown = view.FindAll<InviterBase>()
            .Where(way => way.option is not (MediaOptions.Sms or MediaOptions.Whatsapp));
        Assert.Equal(ways, string.Join(' ', shown.Select(way => way.Node.Name)));
        shown.Last().OnClick();
        Assert.Equal(site == "" ? "mailto" : "https", opened!.Scheme);
        Assert.Contains("%3Fpid%3DViral%26c%3D", opened.AbsoluteUri);

        Bg.M.playWithFriends.inviteCode = "ABC";
        LocalDataController.Instance!.SetSettings(new() { ["InviteLink"] = "https://friends.example/{0}/{1}" });
        Assert.Equal("https://friends.example/mail/ABC", ShareButtonsView.ResolveInviteLink("mail"));
    }
}
