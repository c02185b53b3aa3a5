/*
 * Checks the services that a feature inherits from its base class, with SmallFeature as the least
 * feature that can be made, and the parsers that read features' messages. A client stage supplies
 * the shared state behind Bg, such as the player, the goods and the stored values, and must run
 * for routines to move on. The parser tests need no server: Message() turns a list of parameters
 * into a decoded message.
 */
namespace Kestrune.Client.Tests.Features;

/// <summary>What the game offers its features: stored values, looks, introductions, goods and routines.</summary>
public sealed class FeatureServicesTests : IDisposable
{
    private readonly ClientStage _client = new();
    private readonly SmallFeature _feature = new();

    public void Dispose()
    {
        // The stage is taken down before the check, so that it is gone even when a noted problem
        // fails the test.
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void Values_belong_to_the_player_who_left_them()
    {
        // The same feature saves and loads under the same keys throughout; the user id alone
        // decides whose values are found. Text that is no number loads as 0, and a missing value
        // as false, 0 or an empty text.
        Bg.M.localData.userId = "1";
        _feature.SaveKeyValue("ftue", true);
        _feature.SaveLongValue("score", -5);
        _feature.SaveStringValue("word", "no number");
        Assert.Equal(
            (true, -5, 0),
            (_feature.LoadKeyValue("ftue"), _feature.LoadLongValue("score"), _feature.LoadLongValue("word"))
        );

        Bg.M.localData.userId = "2";
        Assert.Equal(
            (false, 0, ""),
            (_feature.LoadKeyValue("ftue"), _feature.LoadLongValue("score"), _feature.LoadStringValue("word"))
        );
    }

    /// <summary>A feature wears its own looks when those of its plan can't be had.</summary>
    [Fact]
    public void Every_feature_has_looks_of_its_own() =>
        Assert.All(
            Bg.C.GetFeatures(),
            feature => Assert.NotNull(FeatureSkin.Find(BgAssetsCollection.shipped, feature.ownLooks))
        );

    /// <summary>Looks of a season come from elsewhere, and may write a name with other capitals.</summary>
    [Fact]
    public void Looks_are_found_however_their_names_are_written()
    {
        // The season's sprite lies over the album's own looks and must win though it is asked for
        // with a small h and e. A lookup that minded capitals would miss it.
        var season = new FeatureSkin(new() { ["HeaderTitle_Easy"] = BgAssetsCollection.shipped.Sprite("coin") });
        season.LieOver(FeatureSkin.Find(BgAssetsCollection.shipped, "album")!);
        Assert.Equal("coin", $"{season.sprites["headerTitle_easy"]}");
    }

    /// <summary>
    /// The second argument limits the number of plans in which the steps are shown. Plans 5 and 7
    /// are saved in the loop, so plan 11 is still due with a limit of 3, but not with 2. Inside the
    /// loop the check uses 3, so that the saved plan itself is the reason for the refusal and not
    /// the limit.
    /// </summary>
    [Fact]
    public void First_steps_come_back_with_other_plans_a_few_times()
    {
        foreach (var plan in new[] { 5, 7 })
        {
            Assert.True(_feature.NeedToShowFtueByPlanId("steps", 2, plan));
            _feature.SaveFtuePlanID("steps", plan);
            Assert.False(_feature.NeedToShowFtueByPlanId("steps", 3, plan));
        }
        Assert.True(_feature.NeedToShowFtueByPlanId("steps", 3, 11));
        Assert.False(_feature.NeedToShowFtueByPlanId("steps", 2, 11));
    }

    [Fact]
    public void Goods_that_a_feature_shows_are_delivered_from_there()
    {
        var row = new Node("row", Bg.V.floatLayer).At(0, 0, 600, 120);
        var goods = Gallery.Goods.Read("{{C,100},{SP,3}}");
        _feature.PopulateGoods(row, goods, eGoodsPrize.plan);
        var isDone = false;
        _feature.StartRoutine(Steps());
        _client.Run(2.5);
        Assert.Equal((true, 100, 3), (isDone, Bg.M.player.balance, Bg.M.goods[GoodStickerPicks.CODE]));

        System.Collections.IEnumerator Steps()
        {
            yield return _feature.DeliverGoods(row, goods);
            // A node that shows no goods must not hold up the routine, or isDone would stay false.
            // Nor may it pay the same goods again, which would show as 200 coins and 6 picks.
            yield return _feature.DeliverGoods(new Node("empty"), goods);
            isDone = true;
        }
    }

    [Fact]
    public void Routines_of_a_feature_end_together()
    {
        var steps = 0;
        _feature.StartRoutine(Count());
        _client.Run(0.1);
        _feature.StopAllRoutines();
        var before = steps;
        _client.Run(0.1);
        // Steps must have been counted before the stop, since a routine that never ran would also
        // stand still afterwards.
        Assert.True(before > 0 && steps == before);

        System.Collections.IEnumerator Count()
        {
            for (; ; steps++)
                yield return null;
        }
    }

    [Theory]
    [InlineData("{{lounge},{}}", "lounge", null, null, null)]
    [InlineData("{{a,b,c},{d,e}}", "a", "c", "d", "e")]
    [InlineData("{{},{d}}", null, null, "d", null)]
    [InlineData("{}", null, null, null, null)]
    public void Paths_that_are_not_sent_are_none(
        string comp,
        string? lounge,
        string? button,
        string? icon,
        string? image
    )
    {
        // The first group holds the lounge's path first and the button's bundle third, the second
        // group the icon and the image. Whatever is empty or absent becomes null, not an empty
        // text.
        var paths = BaseFeatureParser.ParseAssetPaths(Message(comp).GetComp(0))!;
        Assert.Equal(
            (lounge, button, icon, image),
            (paths.loungePath, paths.buttonBundlePath, paths.iconImagePath, paths.buttonImagePath)
        );
    }

    [Fact]
    public void Dates_and_awards_are_read_as_far_as_they_are_sent()
    {
        // The numbers after the message are the positions of the dates, and -1 stands for a date
        // that is not sent and reads as 0. If a position lies beyond the message's end, as 3 does
        // in the next check, none of the dates is taken, not even the 5 that is there.
        Assert.Equal(
            new FeatureDates(5, 6, 0, 0),
            BaseFeatureParser.ParseFeatureDates(Message("0,1,5,6"), 2, 3, -1, -1)
        );
        Assert.Equal(default, BaseFeatureParser.ParseFeatureDates(Message("0,1,5"), 2, 3, -1, -1));
        var award = BaseFeatureParser.ParseEndGameCurrencyAwardedCommand(Message("0,25,991"));
        Assert.Equal((25, 991), (award.awardedFeatureCurrency, award.gameId));
        Assert.Equal(0, BaseFeatureParser.ParseEndGameCurrencyAwardedCommand(Message("0,25")).gameId);
        Assert.Equal(7, BaseFeatureParser.ParseTablePlanConfig(Message("0,7,{}"), "small").planId);
    }

    /// <summary>
    /// A threshold of 0 counts as a full stage instead of dividing by zero, and a balance above the
    /// threshold is cut to 1: 15 of 10 gives 1, 3 of 10 gives 0.3.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(15, 10, 1)]
    [InlineData(3, 10, 0.3)]
    public void Progress_stays_below_one_stage(int balance, int threshold, float progress) =>
        Assert.Equal(progress, new AwardDataModel { gameItemsBalance = balance, stageThreshold = threshold }.progress);

    /// <summary>
    /// The doubled braces become the message's own: "0,7,{}" is decoded from F1{0,7,{}}.
    /// </summary>
    private static MMessage Message(string parameters) => new StringDecoder().Decode($"F1{{{parameters}}}");

    private sealed class SmallFeature : QMBGBaseFeature
    {
        protected override FeatureSkin skin { get; } = new();
    }
}
