/*
 * Checks where prizes fly while a lounge from the gallery is open. Each test finds an exhibit,
 * lets Look run the checks on its stage, and demands that the problems Look returns are none.
 * Deliver starts a flight, stage.Run lets time pass, and only then are positions, labels and
 * balances read, so the running times are part of what is tested. Fly builds on Deliver and sorts
 * the landing place into strip, lounge or nowhere, while CoveredByStrips opens four strips at once
 * and lists what they hide. The stage's state is reached through the globals Bg.C and Bg.V, and
 * carries over from one prize to the next within a test.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Economy;

/// <summary>Tests to which place prizes fly while a lounge is open.</summary>
public sealed class PrizePlacesTests
{
    private const string Strip = "strip";
    private const string Lounge = "lounge";

    /// <summary>
    /// Fly splits this into 1 and Won - 1, here 1 and 2, so it must be at least 2 for both
    /// deliveries to bring something.
    /// </summary>
    private const int Won = 3;

    /// <summary>
    /// Both halves are needed: the code writes the goods and is compared with the strip's kind,
    /// while the type is what GetGoodsTarget is asked with.
    /// </summary>
    private static readonly (string Code, GoodsType Type)[] Prizes =
    [
        (GoodGem.CODE, GoodsType.MiniGameSecondaryCurrency),
        (GoodPicker.CODE, GoodsType.Hammer),
        (GoodMonopolyRoll.CODE, GoodsType.MonopolyRolls),
        (GoodSnLRegularRoll.CODE, GoodsType.SnLRegular),
        (GoodCraftingSpins.CODE, GoodsType.CraftingSpins),
        (GoodBingoItem.CODE, GoodsType.BingoItems),
        (GoodPuzzle.CODE, GoodsType.Puzzle),
        (GoodTileMatchingFlips.CODE, GoodsType.tileMatchingFlips),
        (FormulaGuessGood.CODE, GoodsType.FormulaGood),
        (GoodStickerPicks.CODE, GoodsType.StickerPicks),
    ];

    [Fact]
    public void Jokers_and_other_packs_fly_to_their_own_buttons_of_the_album() =>
        Assert.Empty(
            Exhibit
                .Find("Album")!
                .Look(stage =>
                {
                    var (packs, jokers) = (
                        stage.Root.Find<AlbumPacksButtonView>()!,
                        stage.Root.Find<AlbumJokerButtonView>()!
                    );
                    // The targets are compared in world coordinates, and only isJoker differs
                    // between the two calls, so mixing up the buttons fails one of the two checks.
                    Assert.Equal(packs.button.Node.WorldCenter, Bg.C.goods.GetPacksIcon(isJoker: false, 2, false));
                    Assert.Equal(jokers.button.Node.WorldCenter, Bg.C.goods.GetPacksIcon(isJoker: true, 2, false));
                })
        );

    [Fact]
    public void Packs_fly_to_where_their_strip_will_open() =>
        Assert.Empty(
            Exhibit
                .Find("StickersLounge")!
                .Look(stage =>
                {
                    // The target is asked for before the strip is open, and compared 2.6 seconds
                    // later with where the strip really stands. A position that is only right once
                    // the strip has slid in would send the packs astray.
                    var target = Bg.C.goods.GetPacksIcon(isJoker: false, 2, true);
                    stage.Run(2.6);
                    Assert.True(Bg.C.cometEffects.miniPacks.isOpen);
                    Assert.Equal(Bg.C.cometEffects.miniPacks.pos, target);
                })
        );

    [Theory]
    [InlineData(GoodBingoBooster.BOOSTER_BLOCK_BREAKER_ID)]
    [InlineData(GoodBingoBooster.BOOSTER_MAGNET_ID)]
    [InlineData(GoodBingoBooster.BOOSTER_JOKER_ID)]
    public void Boosters_fly_to_their_own_buttons_of_the_bingo(int id) =>
        Assert.Empty(
            Exhibit
                .Find("Bingo")!
                .Look(stage =>
                {
                    Deliver(new([new GoodBingoBooster(Won, id)]));
                    // After 1.15 seconds the picture must be over the button and still exist, for
                    // its position is read from the effects layer under the name that Deliver gave
                    // it. A change of the flight's duration needs another time here.
                    stage.Run(1.15);
                    var button = Bg.C.bingo.GetBoosterButton(GoodBingoBooster.KeyOf(id)!)!.Node.WorldBounds;
                    var flying = Bg.V.effectsLayer.Child("prize")!.WorldPosition;
                    Assert.True(button.Contains(flying), $"{button} {flying}");
                    Assert.Equal($"+{Won}", Bg.V.effectsLayer.Find<PrizeAmount>()?.Node.Get<Label>()!.Text);
                })
        );

    // The codes of the goods that a lounge counts itself; everything else flies to a strip.
    [Theory]
    [InlineData("AchievementDays", "")]
    [InlineData("Album", "")]
    [InlineData("BattlePass", "")]
    [InlineData("Bingo", "G BI")]
    [InlineData("DiceBoard", "MR")]
    [InlineData("DiceQuest", "")]
    [InlineData("FormulaLounge", "FG")]
    [InlineData("League", "")]
    [InlineData("LavaStart", "")]
    [InlineData("MilestoneHills", "")]
    [InlineData("MiniGame", "G")]
    [InlineData("Picker", "PR")]
    [InlineData("PuzzlePicture", "PA")]
    [InlineData("Race", "")]
    [InlineData("SnakesBoard", "SD")]
    [InlineData("SnakesNight", "G")]
    [InlineData("StickersLounge", "SP")]
    [InlineData("TileMatching", "TF")]
    [InlineData("Village", "")]
    public void Every_prize_flies_to_where_it_is_counted_and_covers_nothing(string exhibit, string inLounge)
    {
        // An empty string gives no codes, so that every prize is expected at a strip. "G BI" gives
        // G and BI, which are expected in the lounge.
        string[] own = inLounge.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var problems = Exhibit
            .Find(exhibit)!
            .Look(stage =>
            {
                foreach (var (code, type) in Prizes)
                {
                    // The code stands in both tuples only so that a failure names the prize.
                    Assert.Equal((code, own.Contains(code) ? Lounge : Strip), (code, Fly(stage, code, type)));
                    // The prizes share one stage, so the last flight gets time to end before the
                    // next prize comes.
                    stage.Run(3);
                }
                Assert.Equal("", CoveredByStrips(stage));
            });
        Assert.Empty(problems);
    }

    [Fact]
    public void Strips_replace_the_counters_below_the_lounge_and_tell_what_has_arrived() =>
        Assert.Empty(
            Exhibit
                .Find("Picker")!
                .Look(stage =>
                {
                    // The node is kept because the counter is hidden by its alpha and not removed:
                    // 0 while the strip stands in for it, and 1 again five seconds later.
                    var counter = Bg.V.header!.Node.Find<GemAmountGoodsTarget>()!.Node;
                    Fly(stage, GoodGem.CODE, GoodsType.MiniGameSecondaryCurrency);
                    var strip = Bg.V.effectsLayer.Find<GoodsMiniHeaderView>()!;
                    // Fly has delivered 1 and then 2, so the strip must add them up to "+3" and
                    // not show just the last delivery.
                    Assert.Equal($"+{Won}", strip.Node.Descendant("won")!.Get<Label>()!.Text);
                    Assert.Null(Bg.V.effectsLayer.Find<PrizeAmount>());
                    Assert.Equal(0, counter.Alpha);
                    stage.Run(5);
                    Assert.Equal(1, counter.Alpha);
                })
        );

    [Fact]
    public void Coins_in_the_lobby_fly_to_the_strip_that_still_replaces_the_balance() =>
        Assert.Empty(
            Exhibit
                .Find("Lobby")!
                .Look(stage =>
                {
                    // The coins start 2 seconds after the strip was called, and the check comes
                    // 2.5 seconds later, 4.5 in all. The strip must still be open then and must
                    // count the coins as won.
                    Bg.C.cometEffects.miniHeader.SlideInAndOut(3);
                    stage.Run(2);
                    Bg.C.cometEffects.CreateCoinBurst(new(600, 500), PrizeFlight.Coins(Won));
                    stage.Run(2.5);
                    var strip = Bg.C.cometEffects.miniHeader;
                    Assert.True(strip.isOpen);
                    Assert.Equal($"+{Won}", strip.Node.Descendant("won")!.Get<Label>()!.Text);
                })
        );

    /// <summary>Lets coins, gems, hammers and packs come at once, and returns what their strips cover.</summary>
    private static string CoveredByStrips(Headless stage)
    {
        // Coins and packs have strips of their own, and the other two are fetched by code, which
        // makes the four that must be open below.
        Bg.C.cometEffects.miniHeader.SlideInAndOut(3);
        Bg.C.cometEffects.miniPacks.SlideInAndOut(3);
        foreach (var code in new[] { GoodGem.CODE, GoodPicker.CODE })
            Bg.C.cometEffects.GetMiniGoods(code).Await(Goods.Read($"{{{{{code},{Won}}}}}").Goods[0], null, 1, 3);
        stage.Run(0.6);
        var strips = Bg.V.effectsLayer.FindAll<MiniHeaderView>();
        Assert.Equal(4, strips.Count(strip => strip.isOpen));
        var popup = Bg.C.popups.activePopup!.Node;
        // A line's bounds are cut down to its letters, from 0.6 of the font size above the
        // baseline to the baseline. With size 20 and baseline 30 that is the band from 18 to 30,
        // so a strip may touch the empty space above. The band is mapped to world coordinates
        // because the strips' bounds are given in them.
        var covered =
            from label in popup.FindAll<Label>()
            from line in label.Layout.Lines
            let letters = line.Bounds with
            {
                Top = line.Baseline - label.Layout.FontSize * 0.6f,
                Bottom = line.Baseline,
            }
            where strips.Exists(strip => strip.Node.WorldBounds.IntersectsWith(label.Node.ToWorld.MapRect(letters)))
            select label.Text;
        // A button counts as covered when its centre is under a strip; an overlap at its edge is
        // allowed.
        var buttons =
            from button in popup.FindAll<Button>()
            where strips.Exists(strip => strip.Node.WorldBounds.Contains(button.Node.WorldCenter))
            select button.Node.Name;
        // The texts and names are returned instead of a yes or no, so that a failed comparison
        // with "" tells what was hidden.
        return string.Join(", ", covered.Where(text => text != "").Concat(buttons));
    }

    /// <summary>
    /// Lets two prizes of one kind fly together, and returns whether they went to the strip, into the lounge or nowhere.
    /// </summary>
    private static string Fly(Headless stage, string code, GoodsType type)
    {
        // Earlier prizes may have left some of this kind, so the later checks add to this count
        // instead of expecting a fixed number.
        var before = Shortages.Count(code);
        // Doubled braces stand for single ones, so code MR gives "{{MR,1}}". The second delivery
        // follows at once and has to join the first.
        Deliver(Goods.Read($"{{{{{code},1}}}}"));
        Deliver(Goods.Read($"{{{{{code},{Won - 1}}}}}"));
        stage.Run(1.8);
        Assert.Equal(before + Won, Shortages.Count(code));
        // The kind is compared too, as an open strip of another prize says nothing about this one.
        if (Bg.V.effectsLayer.Find<GoodsMiniHeaderView>() is { isOpen: true } strip && strip.kind == code)
        {
            // The label groups its digits, so "1,003" has to become "1003" before it can be
            // compared.
            Assert.Equal($"{before + Won}", strip.Node.Descendant("amount")!.Get<Label>()!.Text.Replace(",", ""));
            return Strip;
        }
        // A target counts as the lounge's only if the popup above it is the active one. While a
        // popup is open, a missing target ends as "nowhere".
        var place = (Component?)Bg.C.goods.GetGoodsTarget(type);
        return place?.Node.FindAbove<BgPopupBase>() == Bg.C.popups.activePopup ? Lounge : "nowhere";
    }

    /// <summary>
    /// Starts a flight from a picture at (600, 500). Only the first goods of the list get a
    /// picture, so the list must not be empty.
    /// </summary>
    private static void Deliver(QuillmarGoodsList goods)
    {
        var picture = new Node("prize", Bg.V.floatLayer).At(600, 500, 60, 60);
        Bg.C.goods.DeliverGoods(goods, new() { [goods.Goods[0]] = picture.Add(new GoodsItemView()) });
    }
}
