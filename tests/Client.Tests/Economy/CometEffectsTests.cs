/*
 * Follows coins, packs, stars and vouchers through their flights by running the stage for
 * fractions of a second and checking what is in the effects layer at each moment. The times within
 * a test add up, so changing one Run shifts all the checks after it. Flying things are found as
 * active children of that layer, and callbacks write to _log so that their order can be checked.
 * Tests that need the lobby as a target call ShowLobby first.
 */
using Kestrune.Gallery;
using SkiaSharp;

namespace Kestrune.Client.Tests.Economy;

/// <summary>How coins, packs and other goods burst and fly to where they are counted.</summary>
public sealed class CometEffectsTests : IDisposable
{
    private static readonly SKPoint Start = new(200, 600);

    private readonly ClientStage _client = new();
    /// <summary>
    /// Takes the names of callbacks in the order they come, so one that is missing, early or
    /// repeated shows up in the comparison.
    /// </summary>
    private readonly List<string> _log = [];

    private static BgCometEffectsController Comets => Bg.C.cometEffects;

    /// <summary>
    /// Makes a new list at each call. Inactive children are left out, so an empty list doesn't mean
    /// that the layer has no nodes.
    /// </summary>
    private static List<Node> InFlight => [.. Bg.V.effectsLayer.Children.Where(c => c.Active)];

    public void Dispose()
    {
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Theory]
    [InlineData("hourlyBonus", "coin")]
    [InlineData("xpStar", "star")]
    [InlineData("firefly", "firefly")]
    [InlineData("endGameCoin", "endGameCoin")]
    [InlineData("challengeHeaderCoin", "challengeHeaderCoin")]
    [InlineData("coin", null)]
    public void Trails_have_their_names(string name, string? template) =>
        Assert.Equal(template, ((IEffectsController)Comets).GetTemplate(name)?.templateName);

    [Fact]
    public void Coins_burst_one_with_each_frame_and_fly_to_the_balance()
    {
        // Five coins start one after another, so four are out after 0.05 seconds.
        Comets.CreateCoinBurst(
            Start,
            PrizeFlight.Coins(250) with
            {
                Pieces = 5,
                ScatterTime = 0.5f,
            },
            () => Log("created"),
            () => Log("arrived")
        );
        _client.Run(0.05);
        Assert.Equal(4, InFlight.Count);
        _client.Run(0.5);
        Assert.Equal(["created"], _log);
        // Each coin has left the start but is still within its scatter, before the flight proper
        // begins.
        Assert.All(InFlight, c => Assert.True(SKPoint.Distance(c.WorldPosition, Start) is > 0 and < 160));
        _client.Run(0.95);
        // No lobby has been shown, so the coins make for (640, 360). The first is nearly there
        // after 1.5 seconds, and all have arrived after 1.8.
        Assert.True(SKPoint.Distance(InFlight[0].WorldPosition, new SKPoint(640, 360)) < 60);
        _client.Run(0.3);
        Assert.Equal(["created", "arrived"], _log);
        Assert.Empty(InFlight);
    }

    [Fact]
    public void Things_of_a_feature_wait_a_moment_and_fly_where_they_are_sent()
    {
        var template = Bg.assets.templates.star.Get()!;
        var end = new SKPoint(1000, 100);
        Comets.CreateTopicalCometBurst(
            template,
            Start,
            end,
            new PrizeFlight
            {
                Scatter = 72,
                ScatterTime = 0.3f,
                Seconds = 0.3f,
            },
            () => Log("created"),
            () => Log("arrived")
        );
        _client.Run(0.35);
        // Nothing may appear in the first 0.35 seconds. The things are created by 0.45, and the
        // first nears its end at 1.0.
        Assert.Empty(InFlight);
        _client.Run(0.1);
        Assert.Equal(["created"], _log);
        _client.Run(0.55);
        Assert.True(SKPoint.Distance(InFlight[0].WorldPosition, end) < 100);
        _client.Run(0.2);
        Assert.Equal(["created", "arrived"], _log);
        // This looks at inactive children too, so the things must be gone from the layer and not
        // just hidden.
        Assert.DoesNotContain(Bg.V.effectsLayer.Children, c => c.Name == template.Name);
    }

    [Fact]
    public void A_burst_stands_on_a_circle_and_vanishes()
    {
        // Without chance, spread or gap the distance is exact: a radius of 1 comes out as 72
        // units. The phases take 0.2 + 0.5 + 0.2 = 0.9 seconds, so the stars stand still at 0.4
        // and are gone at 1.2.
        Comets.CreateBurstOnCircle(
            Bg.assets.templates.star.Get()!,
            Start,
            new CircleBurst(4)
            {
                IsRandom = false,
                Radius = 1,
                Spread = 0,
                Gap = 0,
                Seconds = 0.2f,
                StayTime = 0.5f,
                ExitTime = 0.2f,
            }
        );
        _client.Run(0.4);
        Assert.Equal(4, InFlight.Count);
        Assert.All(InFlight, s => Assert.Equal(72, SKPoint.Distance(s.WorldPosition, Start), 0.5f));
        _client.Run(0.8);
        Assert.Empty(InFlight);
    }

    [Theory]
    [InlineData(1280, 3, 280)]
    [InlineData(700, 3, 186.7f)]
    [InlineData(2560, 10, 102.4f)]
    public void Packs_stand_in_a_row_that_fits_the_screen(int width, int count, float distance)
    {
        // The expected distances fit 0.8 of the width divided by the packs, up to 280: 700 * 0.8 /
        // 3 = 186.7, while 1280 would give 341 and is held to 280. For ten packs, 102.4 is 1280 *
        // 0.8 / 10, so the screen of 2560 counts as 1280 wide.
        _client.Stage.Scene.Resize(new SKSizeI(width, width * 9 / 16));
        for (var i = 0; i < count; i++)
            Assert.Equal(distance * (i - (count - 1) / 2f), Comets.GetPackPosX(count, i), 0.2f);
    }

    [Fact]
    public void A_pack_leaves_before_the_way_into_a_game()
    {
        Comets.CreateSinglePackComet("1", 0, 1, isJoker: false, new Node("pack"), hideGoodsAfterDelivery: false);
        _client.Run(0.5);
        var pack = Bg.V.effectsLayer.Child("packReceived")!;
        Assert.Equal(1, pack.Alpha);
        // The preloader stands for the way into a game. The pack that was fully visible must have
        // faded half a second later.
        Bg.C.popups.AddPopUp(PreloaderPopup.Create(), fifo: true);
        _client.Run(0.5);
        Assert.Equal(0, pack.Alpha);
    }

    [Fact]
    public void Packs_come_one_after_another_and_fly_to_the_album()
    {
        var goods = new Node("goods", Bg.V.viewport);
        // The first pack alone is told to hide the goods they come from, which is enough to make
        // them invisible for all four.
        for (var i = 0; i < 4; i++)
            Comets.CreatePackComet($"{i + 1}", i, 4, isJoker: false, goods, i == 0, new GoodFake(1, 1));
        _client.Run(0.85);
        // The fourth pack is still to come at 0.85 seconds, and is there at 0.95.
        Assert.Equal((3, 0f), (InFlight.Count, goods.Alpha));
        _client.Run(0.1);
        Assert.Equal(4, InFlight.Count);
        _client.Save("packs");
        _client.Run(2.8);
        // The packs have reached the album, and one label with their number has taken their place.
        Assert.Equal("+4", Assert.Single(InFlight).Get<Label>()!.Text);
        _client.Save("amount-of-packs");
        _client.Run(2);
        Assert.Empty(InFlight);
    }

    [Fact]
    public void Coins_fly_to_the_lobby_or_to_the_strip_that_stands_in_for_it_behind_a_popup()
    {
        ShowLobby();
        Burst();
        _client.Run(1.7);
        // With the lobby in view, its own balance icon is the target.
        var balance = Bg.V.lobby!.header.balanceItemView.coinIconPosition;
        Assert.True(SKPoint.Distance(Coins[0].WorldPosition, balance) < 60);
        _client.Run(0.8);
        _client.Save("amount");
        Assert.Equal("+250", Amounts.Single().Text);
        Assert.True(SKPoint.Distance(Amounts[0].Node.WorldCenter, balance) < 120);
        _client.Run(1.5);
        Assert.Empty(Amounts);

        // The popup covers the lobby's balance, so the same burst must open the strip and fly
        // there. The target is read anew for that reason.
        Bg.C.popups.ShowPopup(MessagePopup.Create("lobby quit msg", 1), false, false);
        _client.Run(1);
        Burst();
        _client.Run(1.4);
        _client.Save("mini-header");
        Assert.True(Comets.miniHeader.isOpen);
        _client.Run(0.6);
        balance = Comets.miniHeader.balanceItemView.coinIconPosition;
        Assert.True(SKPoint.Distance(Coins[0].WorldPosition, balance) < 60);
        _client.Run(0.7);
        _client.Save("mini-header-amount");
        // The strip stays open long enough for the amount to be read.
        _client.Run(0.6);
        Assert.True(Comets.miniHeader.isOpen);
        _client.Run(1.4);
        // The strip counts as closed, and its slider must be switched off too once it has slid
        // out.
        Assert.False(Comets.miniHeader.isOpen);
        Assert.False(Comets.miniHeader.Node.Child("slider")!.Active);
    }

    [Fact]
    public void A_strip_that_is_called_again_stays_and_leaves_once()
    {
        var packs = Comets.miniPacks;
        packs.SlideInAndOut(2);
        _client.Run(1);
        _client.Save("mini-packs");
        // The second call comes after one second and begins the stay of two seconds anew. The
        // strip is still open at 2.9 seconds, when the first call alone would have closed it, and
        // closes by 3.1.
        packs.SlideInAndOut(2);
        _client.Run(1.9);
        Assert.True(packs.isOpen);
        _client.Run(0.2);
        Assert.False(packs.isOpen);
        _client.Run(0.6);
        Assert.False(packs.Node.Child("slider")!.Active);
        Assert.Same(packs, Comets.miniPacks);
        // The strip is kept for reuse while its node lives. Once the node is destroyed, the next
        // request must make another.
        packs.Node.Destroy();
        _client.Run();
        Assert.NotSame(packs, Comets.miniPacks);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_voucher_flies_to_its_table(bool hidesGoods)
    {
        ShowLobby();
        var table = Bg.M.lobby.rooms[0].tables[0];
        // The centre of the goods is (500 + 60, 500 + 40), the (560, 540) of the checks below.
        var goods = new Node("voucher", Bg.V.viewport).At(500, 500, 120, 80);
        goods.Add(new Panel { Painter = new CardPainter() });
        _client.Run();
        Comets.CreateVoucherEffect(goods, table.bet, hidesGoods);
        _client.Run(0.9);
        var flying = Bg.V.effectsLayer.Children.Single(c => c.Name == "voucher");
        // If the goods are to be hidden, their own node flies and is destroyed at the end.
        // Otherwise another node of the same name flies, and the goods stay where they are.
        Assert.Equal(hidesGoods, flying == goods);
        Assert.True(SKPoint.Distance(flying.WorldCenter, new SKPoint(560, 540)) < 3);
        _client.Run(1);
        Assert.True(SKPoint.Distance(flying.WorldCenter, new SKPoint(560, 540)) > 40);
        _client.Run(0.5);
        Assert.True(flying.IsDestroyed);
        Assert.Equal(hidesGoods, goods.IsDestroyed);
    }

    private static List<Label> Amounts =>
        [.. InFlight.Where(c => c.Name == "prizeAmount").Select(c => c.Get<Label>()!)];

    private static List<Node> Coins => InFlight.FindAll(c => c.Name == "challengeHeaderCoin");

    private void ShowLobby()
    {
        SampleLobby.Fill();
        Bg.V.ShowLobby();
        // Waits until the lobby is really displayed, and fails here if that doesn't happen,
        // instead of at a wrong position later. The extra second lets it settle.
        Assert.True(_client.Stage.RunUntil(() => Bg.V.lobby is { isDisplayed: true }));
        _client.Run(1);
    }

    private static void Burst() => Comets.CreateCoinBurst(new SKPoint(200, 600), PrizeFlight.Coins(250));

    private void Log(string what) => _log.Add(what);
}
