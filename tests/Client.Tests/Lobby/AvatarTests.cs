namespace Kestrune.Client.Tests.Lobby;

/// <summary>Pictures of players.</summary>
public sealed class AvatarTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    /// <summary>Lists are often refreshed with new models of the same players, whose pictures needn't be loaded again.</summary>
    [Theory]
    [InlineData("a1.png", true)]
    [InlineData("a2.png", false)]
    public void A_picture_that_is_known_stays(string avatar, bool isKept)
    {
        var view = _client.Stage.Show<AvatarView>("<avatar name='face' />");
        _client.Run();
        var picture = Bg.assets.content.Sprite("avatars/a1.png");
        view.SetModel(new AvatarView.AnonymusUserModel("7", "a1.png") { profilePicture = picture });
        view.SetModel(new AvatarView.AnonymusUserModel("7", avatar));
        Assert.Equal(isKept, view.image.Sprite == picture);
    }
}
