/*
 * Feeds banners to the message service as a server's answer would and watches the lobby's carousel
 * show, turn, swipe, open and drop them. `Receive` builds the answer, `_client.Run` lets time
 * pass, and `Banners` reads the views that are there at that moment. The checks within a test
 * depend on the time that has run before them, so changing one duration can move later pages or
 * end a banner's life too early.
 */
using System.IO.Compression;
using System.Text;
using System.Text.Json.Nodes;
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Messaging;

/// <summary>The lobby's carousel of banners.</summary>
public sealed class BannerTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose()
    {
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void Banners_stand_in_their_order_turn_and_leave_when_their_time_is_over()
    {
        var handler = Bg.C.ims.imsHandler;
        SampleLobby.Fill();
        Bg.V.ShowLobby();
        _client.Run(0.5);
        var carousel = Bg.V.lobby!.Node.Find<IMSRotatingBannerView>()!;
        Assert.Empty(Banners());
        // Order decides the place, not the sequence of arrival: 1, 2, 3 gives short, late, third.
        // "over" has the lowest order but ended a second ago, so it never appears.
        Receive(("late", 2, 0), ("short", 1, 20), ("third", 3, 0), ("over", 0, -1));
        _client.Run(0.1);
        Assert.Equal(["short", "late", "third"], Banners().Select(banner => banner.Model!.Id));
        // With the 0.1 seconds above, 3.5 have passed: enough for one turn, too few for two.
        _client.Run(3.4);
        Assert.Equal(1, carousel.currentPage);
        // A double click opens the banner's popup only once.
        var button = Banners()[1].Node.Find<Button>()!;
        _client.Click(button.Node);
        // Comes before the client runs again, so the first click's popup can't yet cover the
        // button.
        button.Click();
        _client.Run(1);
        Assert.Equal(1, Bg.C.popups.queueCount);
        Assert.IsType<SettingsPopupNew>(Bg.C.popups.activePopup);
        // After the last banner comes the first one, and before the first the last.
        carousel.ChangePage(1, isPageAnimate: false);
        carousel.ChangePage(1, isPageAnimate: false);
        _client.Run(0.1);
        Assert.Equal(0, carousel.currentPage);
        carousel.ChangePage(-1, isPageAnimate: false);
        _client.Run(0.1);
        Assert.Equal(2, carousel.currentPage);
        Bg.C.popups.ClosePopUp();
        _client.Run(1);
        // A swipe to the left goes forward, here from the last page to 0, and one to the right
        // goes back.
        Swipe(carousel.Node, by: -60);
        Assert.Equal(0, carousel.currentPage);
        Swipe(carousel.Node, by: 60);
        Assert.Equal(2, carousel.currentPage);
        // Together with the steps above, more than 20 seconds have now passed since the banners
        // came, so "short" is over and two remain.
        _client.Run(18);
        Assert.Equal(2, Banners().Count);
        // While two banners change places, both are visible.
        carousel.ChangePage(1, isPageAnimate: true);
        _client.Run(0.1);
        Assert.All(Banners(), banner => Assert.Equal(1, banner.Node.Alpha));

        // A banner whose button could do nothing isn't shown.
        Receive(("dead", 0, 0));
        // The decision names both banners, so "dead" is left out because of its action and not
        // because nobody asked for it.
        handler.HandleDecision(new IMSDecision(BgIMSConsts.DECISION_SHOW_BANNERS, 0, [], ["late", "dead"]));
        _client.Run(0.1);
        Assert.DoesNotContain(handler.GetBanners("L1"), banner => banner.Id == "dead");
    }

    [Fact]
    public void Nobody_opens_a_banner_that_has_just_come()
    {
        SampleLobby.Fill();
        Bg.V.ShowLobby();
        _client.Run(0.5);
        var carousel = Bg.V.lobby!.Node.Find<IMSRotatingBannerView>()!;
        Receive(("first", 1, 0), ("second", 2, 0));
        // The carousel has only just turned to the second banner. It is fully visible, yet a click
        // must not open it. The click also leaves the pointer over the carousel, which the next
        // steps rely on.
        _client.Run(3.1);
        Assert.Equal(1, Banners()[1].Node.Alpha);
        _client.Click(carousel.Node);
        Assert.Equal(0, Bg.C.popups.queueCount);
        // While the pointer is over a banner, it stays, even when others arrive.
        _client.Run(5);
        Assert.Equal(1, carousel.currentPage);
        Receive(("new", 0, 0), ("second", 2, 0));
        _client.Run(5);
        // Compares the id, not the page number, because "new" has a lower order and may shift
        // "second" to another page.
        Assert.Equal("second", Banners()[carousel.currentPage].Model!.Id);
        _client.Click(carousel.Node);
        Assert.Equal(1, Bg.C.popups.queueCount);
    }

    [Fact]
    public void A_banner_whose_time_ends_during_a_game_has_left_when_the_player_is_back()
    {
        SampleLobby.Fill();
        Bg.V.ShowLobby();
        _client.Run(0.5);
        var lobby = Bg.V.lobby!.Node;
        Receive(("short", 1, 2), ("late", 2, 0));
        _client.Run(0.1);
        var banners = Banners();
        lobby.Active = false;
        lobby.Detach();
        _client.Run(3);
        // While the lobby is detached, its views stay as they were, even though "short" ended
        // after 2 of these 3 seconds. It goes only once the lobby is shown again.
        Assert.Equal(banners, lobby.FindAll<IMSBannerView>(includeInactive: true));

        Bg.V.ShowLobby();
        _client.Run(0.1);
        Assert.Equal(["late"], Banners().Select(banner => banner.Model!.Id));
    }

    [Fact]
    public void A_banner_needs_no_settings_that_can_be_read()
    {
        var settings = (BgLocalDataController)LocalDataController.Instance!;
        // Neither word can be read as a number or a truth value. They are set before the lobby is
        // shown, so its banners meet them from the start.
        settings.SetSettings(new() { ["PromoPopupLoadTimeout"] = "soon", ["BannersImpressionTracking"] = "maybe" });
        SampleLobby.Fill();
        Bg.V.ShowLobby();
        _client.Run(0.5);
        Receive(("any", 1, 0));
        _client.Run(0.1);
        Assert.True(Assert.Single(Banners()).IsLoadedAndVisible);
    }

    [Fact]
    public void Reports_are_compressed_and_can_be_read_again()
    {
        var text = new JsonObject { ["mDa"] = "größer" }.ToString();
        // Unpacks with the platform's own classes, which proves that the result is ordinary gzip
        // in Base64. The variant with a length is only checked against its own counterpart below.
        using var packed = new MemoryStream(Convert.FromBase64String(GZipCompressor.CompressString(text)));
        using var reader = new StreamReader(new GZipStream(packed, CompressionMode.Decompress), Encoding.UTF8);
        Assert.Equal(text, reader.ReadToEnd());
        Assert.Equal(text, GZipCompressor.DecompressStringWithLen(GZipCompressor.CompressStringWithLen(text)));
    }

    private void Swipe(Node node, float by)
    {
        var place = node.WorldCenter;
        _client.Pointer.Press(place);
        // Moves in six equal steps with a frame before each, so a swipe by -60 travels 10 to the
        // left at a time and is seen as a drag, not a jump.
        for (var i = 1; i <= 6; i++)
        {
            _client.Run();
            _client.Pointer.Move(new(place.X + by * i / 6, place.Y));
        }
        _client.Pointer.Release(new(place.X + by, place.Y));
        // Gives the carousel time to settle before the caller reads its page.
        _client.Run(0.5);
    }

    /// <summary>
    /// Searches anew at each call and needs a lobby that exists. Inactive views are left out.
    /// </summary>
    private static List<IMSBannerView> Banners() => Bg.V.lobby!.Node.FindAll<IMSBannerView>();

    /// <summary>
    /// `Seconds` counts from now: 0 means no end at all, and a negative number a banner that is
    /// already over. The id "dead" gets action 5, which validation refuses, and the others open the
    /// settings. An id given twice would keep only its last entry.
    /// </summary>
    private static void Receive(params (string Id, int Order, int Seconds)[] banners)
    {
        var zones = new JsonObject();
        foreach (var (id, order, seconds) in banners)
            zones[id] = new JsonObject
            {
                ["mTe"] = "B",
                ["lon"] = "L1",
                ["src"] = "gift",
                ["orr"] = order,
                ["vLt"] = seconds == 0 ? null : new JsonObject { ["exs"] = Now.Seconds + seconds, ["iVe"] = 1 },
                ["acs"] = new JsonArray(
                    new JsonObject { ["aId"] = id == "dead" ? 5 : BgIMSConsts.ACTION_SHOW_SETTING }
                ),
            };
        Bg.C.ims.ParseImsResponse(
            new()
            {
                ["ims"] = new JsonObject
                {
                    ["iZMp"] = zones,
                    ["evs"] = new JsonObject { ["1"] = new JsonObject { ["des"] = new JsonArray() } },
                },
            }
        );
    }
}
