using Kestrune.Client.Core;
using Kestrune.Client.Economy;
using SkiaSharp;

namespace Kestrune.Client.Tests.Economy;

public sealed class CometEffectsTests : IDisposable
{
    private static readonly SKPoint Start = new(200, 600);

    private readonly ClientStage _client = new();
    private readonly List<string> _log = [];

    private static BgCometEffectsController Comets => Bg.C.cometEffects;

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
        Comets.CreateCoinBurst(
            Start,
            5,
            0.5f,
            1,
            Ease.OutSine,
            Ease.InSine,
            1.5f,
            () => Log("created"),
            () => Log("arrived")
        );
        _client.Run(0.05);
        Assert.Equal(4, InFlight.Count);
        _client.Run(0.5);
        Assert.Equal(["created"], _log);
        Assert.All(InFlight, c => Assert.True(SKPoint.Distance(c.WorldPosition, Start) is > 0 and < 160));
        _client.Run(0.95);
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
            1,
            0.3f,
            0.3f,
            Ease.Linear,
            Ease.Linear,
            1,
            () => Log("created"),
            () => Log("arrived")
        );
        _client.Run(0.35);
        Assert.Empty(InFlight);
        _client.Run(0.1);
        Assert.Equal(["created"], _log);
        _client.Run(0.55);
        Assert.True(SKPoint.Distance(InFlight[0].WorldPosition, end) < 100);
        _client.Run(0.2);
        Assert.Equal(["created", "arrived"], _log);
        Assert.DoesNotContain(Bg.V.effectsLayer.Children, c => c.Name == template.Name);
    }

    [Fact]
    public void A_burst_stands_on_a_circle_and_vanishes()
    {
        Comets.CreateBurstOnCircle(
            Bg.assets.templates.star.Get()!,
            amount: 4,
            Ease.Linear,
            Ease.Linear,
            fadeOut: true,
            Ease.Linear,
            randomizeAngles: false,
            Start,
            delayDuration: 0,
            speed: 0.2f,
            scaleStart: 0,
            scaleEnd: 1,
            mean: 1,
            strDev: 0,
            postExitDelay: 0.5f,
            scaleOnExit: 2,
            exitDuration: 0.2f,
            Ease.Linear,
            addedAngle: 45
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
        _client.Stage.Scene.Resize(new SKSizeI(width, width * 9 / 16));
        for (var i = 0; i < count; i++)
            Assert.Equal(distance * (i - (count - 1) / 2f), Comets.GetPackPosX(count, i), 0.2f);
    }

    [Fact]
    public void Packs_come_one_after_another_and_fly_to_the_album()
    {
        var goods = new Node("goods", Bg.V.viewport);
        for (var i = 0; i < 4; i++)
            Comets.CreatePackComet($"{i + 1}", i, 4, isJoker: false, goods, hideGoodsAfterDelivery: i == 0);
        _client.Run(0.85);
        Assert.Equal((3, 0f), (InFlight.Count, goods.Alpha));
        _client.Run(0.1);
        Assert.Equal(4, InFlight.Count);
        _client.Save("packs");
        _client.Run(2.8);
        Assert.Empty(InFlight);
    }

    private void Log(string what) => _log.Add(what);
}
