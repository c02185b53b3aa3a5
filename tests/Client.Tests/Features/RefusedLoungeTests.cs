using Kestrune.Gallery;
using Kestrune.LocalServer.Features;

namespace Kestrune.Client.Tests.Features;

/// <summary>What the player sees when the server refuses a request, and while a lounge is loading.</summary>
public sealed class RefusedLoungeTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Who_is_refused_a_bingo_learns_it()
    {
        Answers.From(host => new BingoDesk(host)).LogIn();
        Bg.C.comms.mocks.Add(new UnkindServer());
        Bg.C.bingo.OpenPopup();
        _client.Run(0.1);
        AssertTold();
    }

    [Fact]
    public void Who_is_refused_an_album_learns_it_and_whoever_asked_for_him_too()
    {
        Answers.From(host => new AlbumDesk(host)).LogIn();
        Bg.C.comms.mocks.Add(new UnkindServer());
        var opening = Bg.C.album.OpenCurrentAlbumPopup();
        _client.Run(0.1);
        Assert.Equal("Failed album data message", opening.Error?.Message);
        AssertTold();
    }

    /// <summary>
    /// The lobby asks for the progress of features to draw their badges. The replies may come while a lounge is still loading.
    /// </summary>
    [Fact]
    public void A_feature_ends_no_loading_screen_but_its_own()
    {
        var (puzzle, milestone) = (
            Answers.From(host => new PuzzleDesk(host)),
            Answers.From(host => new MilestoneDesk(host))
        );
        puzzle.LogIn();
        milestone.LogIn();
        PreloaderBase.instance.Show();
        puzzle.Ask("BD");
        milestone.Ask("CC");
        Assert.True(PreloaderBase.instance.gameobject.Active);
        Assert.NotNull(Bg.C.milestone.progress);
    }

    /// <summary>Only the lobby shows what tables give, so a refusal to tell it doesn't disturb the lounge.</summary>
    [Fact]
    public void Whoever_plays_goes_on_when_nobody_says_what_tables_give()
    {
        var picker = Bg.C.picker;
        var hasFailed = false;
        picker.onErrorMessage.Add(_ => hasFailed = true);
        picker.Hold("a box that opens");
        Answers.Receive("P3{1}");
        Assert.Equal((false, "a box that opens 0 s"), (hasFailed, picker.holders));
    }

    private static void AssertTold() =>
        Assert.Equal(
            Bg.M.text.GetText("feature error text"),
            Bg.C.popups.activePopup?.Node.FindAll<TextField>().Select(field => field.text).First(text => text != "")
        );

    private sealed class UnkindServer : MockComms
    {
        [Answer("H2")]
        private static object?[] RefuseBingo() => [1];

        [Answer("A2")]
        private static object?[] RefuseAlbum() => [1];
    }
}
