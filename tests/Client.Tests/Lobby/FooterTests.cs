/*
 * Puts a made-up player or album into the models, shows the lobby on a client stage, lets time run
 * and reads the labels and icons of the footer's buttons. Most of these tests begin with
 * SampleLobby.Fill, which has to come before SampleLobby.Show. The waiting times are seconds given
 * to the stage's Run, so the moment at which something appears, rests or is asked for can be
 * checked from both sides.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>The buttons on the shelf at the lobby's lower edge.</summary>
public sealed class FooterTests : IDisposable
{
    private const int Day = 86_400;

    private readonly ClientStage _client = new();

    public void Dispose()
    {
        // A test whose own asserts hold still fails here if the client has noted a problem
        // meanwhile.
        Assert.Empty(_client.Problems);
        _client.Dispose();
    }

    [Theory]
    [InlineData(1, "Lvl. 8", "Unlocks at Lvl. 8")]
    [InlineData(8, "Soon", "Not open yet. Check back soon!")]
    public void What_is_closed_stands_there_and_says_when_it_opens(int level, string lockText, string answer)
    {
        // At level 1 the lock names the level that is missing. At level 8 that level is reached,
        // but no album list has arrived, so the same button says "Soon" and answers a click
        // differently.
        SampleLobby.Fill(level);
        var footer = SampleLobby.Show().footerView;
        _client.Run(0.1);
        var album = footer.collectiblesButton.Node.Find<LockedButton>()!;
        Assert.Equal(lockText, Text(album.Node, "lockText"));

        _client.Click(album.Node);
        Assert.Equal(answer, Text(Bg.V.lobby!.Node.Find<ToolTipBase>()!.Node, "text"));
    }

    [Fact]
    public void A_feature_shows_its_time_and_what_waits_and_rests_after_a_click()
    {
        Pickers.Prepare();
        var shelf = Views.Show("shelf", Bg.V.backLayer);
        _client.Run(0.1);
        var (waiting, over) = (shelf.Descendant("waiting")!, shelf.Descendant("over")!);
        Assert.Equal(
            ("12h", "99+", "ENDED"),
            (Text(waiting, "timerTxt"), Text(waiting, "label", within: "indicator"), Text(over, "timerTxt"))
        );
        Assert.Equal(
            (true, false, false),
            (IsShown("fresh", "newIcon"), IsShown("waiting", "newIcon"), IsShown("soon", "timerTxt"))
        );

        var opened = 0;
        var button = waiting.Find<LockedButton>()!.btn;
        button.OnClick.Add(() => opened++);
        // The clicks fall at 0, 2.9 and 3.1 seconds. The second is swallowed and the third counts,
        // so the rest lasts about three seconds from the click that counted, and a swallowed click
        // doesn't prolong it.
        foreach (var (pause, count) in new[] { (0, 1), (2.9, 1), (0.2, 2) })
        {
            _client.Run(pause);
            button.Click();
            Assert.Equal(count, opened);
        }

        // A part inside a hidden parent counts as hidden too, whatever its own flag says.
        bool IsShown(string thing, string part) => shelf.Descendant(thing)!.Descendant(part)!.IsActiveInTree;
    }

    [Fact]
    public void The_next_challenges_are_asked_for_when_the_present_ones_end()
    {
        SampleLobby.Fill(level: 30);
        SampleLobby.Show();
        _client.Run(0.1);
        var now = Now.Seconds;
        Bg.M.lobby.missions = new()
        {
            [1] = new()
            {
                id = 1,
                startDate = now - Day,
                endDate = now + 20,
            },
        };
        _client.Run(15);
        // Five seconds before the end nothing newer than the start has been asked for. By 25
        // seconds, five after the end, a request must have gone out.
        Assert.True(Bg.C.missions.lastGetMissionsDataCommandTime <= now);
        _client.Run(10);
        Assert.True(Bg.C.missions.lastGetMissionsDataCommandTime > now);
    }

    /// <param name="before">The state of the challenge before the last one.</param>
    [Theory]
    [InlineData(ChallengeModel.STATE_AWARDED, true)]
    [InlineData(ChallengeModel.STATE_COMPLETED, false)]
    public void The_last_challenge_is_announced_only_when_no_popup_covers_the_bubble_and_no_prize_waits(
        string before,
        bool isAnnounced
    )
    {
        SampleLobby.Fill(level: 30);
        SampleLobby.Show();
        Bg.M.lobby.isMultiChallengesOpen = true;
        // The popup has to be open before the missions are set, so that the bubble is covered when
        // the announcement falls due.
        Bg.C.popups.DisplayPopup(MessagePopup.Create("A gift"), PopupDisplayMode.ShowAndRemove);
        _client.Run(1);
        var now = Now.Seconds;
        Bg.M.lobby.missions = new()
        {
            [1] = new()
            {
                id = 1,
                status = MissionModel.MissionStatus.ACTIVE,
                startDate = now - Day,
                endDate = now + Day,
                challenges = [new() { state = before }, new() { state = "I" }],
            },
        };
        // Nine seconds with the popup open must bring no bubble. Two seconds after it closes, the
        // bubble comes if the challenge before was AWARDED, but not if it is merely COMPLETED,
        // because its prize still waits.
        _client.Run(9);
        Assert.False(Bg.C.tooltipBase.isShown);
        Bg.C.popups.ClosePopUp();
        _client.Run(2);
        Assert.Equal(isAnnounced, Bg.C.tooltipBase.isShown);
    }

    /// <summary>
    /// The word "NEW" ends between day 13 and day 14. With 20 days left no countdown is shown, with
    /// 10 there is one. An album that ended a day ago can be viewed for 6 more days and says
    /// "ENDED"; after 9 days the viewing time is 2 days past, and the button is back at "Soon".
    /// </summary>
    [Theory]
    // The days since the album began, the days until it ends, and what the shelf shows.
    [InlineData(13, 20, "NEW")]
    [InlineData(14, 20, "")]
    [InlineData(5, 10, "10d")]
    [InlineData(30, -1, "ENDED")]
    [InlineData(30, -9, "Soon")]
    public void An_album_is_new_then_counts_down_and_can_be_looked_at_for_a_while(int since, int left, string word)
    {
        SampleLobby.Fill(level: 8);
        var now = Now.Seconds;
        Bg.C.album.OnGetAlbumListMessageReceived([
            new()
            {
                id = 1,
                name = "Sea",
                startDate = now - since * Day,
                endDate = now + left * Day,
                postViewDate = now + (left + 7) * Day,
            },
        ]);
        var album = SampleLobby.Show().footerView.collectiblesButton.Node;
        _client.Run(0.1);
        // The visible, non-empty labels are joined, so a second word that shows by mistake makes
        // the comparison fail as well.
        string[] words =
        [
            .. new[] { "newIcon", "timerTxt", "lockText" }
                .Select(part => album.Descendant(part)!)
                .Where(part => part.IsActiveInTree)
                .Select(part => part.Find<Label>()!.Text)
                .Where(text => text != ""),
        ];
        Assert.Equal(word, string.Join(' ', words));
    }

    /// <summary>
    /// Passing within first steps down to that descendant, which picks the right label where the
    /// name alone would not say whose it is.
    /// </summary>
    private static string Text(Node node, string name, string? within = null) =>
        (within == null ? node : node.Descendant(within)!).Descendant(name)!.Get<Label>()!.Text;
}
