/*
 * Tests StickersDesk through its coded messages, from opening doors to the picks that hits in a
 * game earn. The constructor gives each test the same wall with known contents and five picks, and
 * a seeded random source keeps the rest repeatable. Tests then change the progress, ask or play,
 * and compare the answers, with the stand's clock moved by hand where midnight or the album's end
 * matters.
 */
using Kestrune.LocalServer;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests the special stickers: their doors and walls, and the picks that games bring.</summary>
public sealed class StickersDeskTests : DeskTests<StickersDesk, StickersProgress>
{
    /// <summary>
    /// The value in Behind that marks the door with the sticker; the values 0 to 10 are the other
    /// prizes.
    /// </summary>
    private const int Sticker = 11;

    private static readonly StickersPlan Plan = StickersPlan.Load();

    public StickersDeskTests()
        : base(host => new StickersDesk(host, Plan, new Random(7)))
    {
        Change(
            (goods, progress) =>
            {
                // With the introduction seen and the daily pick already given, neither adds
                // messages or picks that the tests do not expect.
                progress.IsWelcomed = progress.HasDaily = true;
                // The sticker lies behind door 0, and each other door hides the number one below
                // its own: door 3 hides 2.
                progress.Behind = [Sticker, 0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10];
                goods.Set(StickersDesk.Picks, 5);
            }
        );
    }

    [Fact]
    public void A_door_takes_a_pick_and_gives_what_lies_behind_it()
    {
        // One of five picks is spent, which leaves 4. The pair {2},{3} names what was found and
        // the door it lay behind.
        Assert.Equal("DD{0,I,I,4,{{G,1,0}},{{2},{3}},{0,3,{{K,1,0,4,0,1,4,0,0,0}}},{}}", Ask("DD", 3));
        // The clock starts at noon, so 43200 seconds are left until midnight.
        Assert.StartsWith("DC{0,43200,4,{{{G,1,0}},", Ask("DC"));
        Assert.Contains(",{{SC,1,2,0,1}}},1,{{2},{3}},{0,3,", Heard[^1]);
        // Door 3 is open by now, and with twelve doors numbered from 0, both 12 and -1 lie outside
        // the wall.
        Assert.All([Ask("DD", 3), Ask("DD", 12), Ask("DD", -1)], answer => Assert.Equal("DD{3}", answer));
        Change((goods, _) => goods.Set(StickersDesk.Picks, 0));
        Assert.Equal("DD{3}", Ask("DD", 4));
    }

    [Fact]
    public void A_sticker_goes_into_the_album_and_leads_to_the_next_wall()
    {
        // Sticker 4 counts from 0 and appears as 5 in the answer, where the 1 after it says that
        // it is new. The next wall, number 2, starts with no doors open.
        Change((_, progress) => progress.Sticker = 4);
        Assert.StartsWith("DD{0,I,A,4,{{SC,1,2,5,1}},{{11},{0}},{0,3,", Ask("DD", 0));
        Assert.Contains(",2,{{},{}},{0,3,", Ask("DC"));
    }

    [Fact]
    public void Doubles_fill_a_bar_that_pays_and_begins_anew()
    {
        Stand.Desk.Own(Stand.Player, 4);
        // The player owns sticker 4 and has two of three doubles, so finding it again fills the
        // bar. The answer shows the bar back at 0 of 3 together with its prize, and the new flag
        // is 0.
        Change((_, progress) => (progress.Sticker, progress.Doubles) = (4, 2));
        Assert.StartsWith("DD{0,I,A,4,{{SC,1,2,5,0}},{{11},{0}},{0,3,{{G,3,0}}},{{K,1,", Ask("DD", 0));
        Assert.Equal(1, Count(goods => goods.Count(Good.Pack, 4)));
    }

    /// <summary>Without walls that can hide a found sticker, the bar for doubles would never fill.</summary>
    [Fact]
    public void The_walls_that_come_again_hide_any_sticker_and_a_new_one_in_turn() =>
        Assert.Equal(
            [true, true, false, true, false, true, false, true, false],
            Enumerable.Range(0, 9).Select(tier => Plan.WallAt(tier).IsNew)
        );

    /// <summary>A player who has all stickers is told so, and games count for nothing.</summary>
    [Fact]
    public void The_last_sticker_of_the_album_ends_the_plan()
    {
        Stand.Desk.Own(Stand.Player, Enumerable.Range(0, 8));
        Assert.StartsWith("DD{0,A,A,4,{{SC,1,2,9,1}}", Ask("DD", 0));
        Heard.Clear();
        Stand.LogIn();
        Assert.StartsWith("DA{0,A,", Assert.Single(Heard));
        Stand.Play(new GameJoined(Stand.Player, 1, Table));
        Hit(1);
        Assert.Single(Heard);
    }

    /// <summary>An album lasts as long as two plans, and its stickers stay found.</summary>
    [Fact]
    public void Whoever_has_all_stickers_is_told_when_the_next_album_begins()
    {
        // After eleven days the album must still have more time left than a whole plan lasts, or
        // its end could not be told from the plan's.
        Time.Advance(TimeSpan.FromDays(11));
        Stand.Desk.Own(Stand.Player, Enumerable.Range(0, 9));
        var left = Features.Plan.At(Time.GetUtcNow(), AlbumPlan.Load().Days).End - Time.GetUtcNow();
        Assert.True(left > TimeSpan.FromDays(Plan.Days));
        Assert.StartsWith($"DA{{0,A,{left.TotalSeconds},", Ask("DA"));
    }

    [Fact]
    public void Each_midnight_the_doors_shut_and_a_pick_waits()
    {
        Ask("DD", 3);
        // Twelve hours from noon lead exactly to midnight. The 4 picks left gain the daily ones,
        // the open doors are cleared and the wall stays number 1.
        Time.Advance(TimeSpan.FromHours(12));
        // The doors also shut for a player who stands before them.
        Assert.StartsWith($"DC{{0,86400,{4 + Plan.Daily},", Ask("DC"));
        Assert.Contains(",1,{{},{}},{0,3,", Heard[^1]);
        Assert.StartsWith($"DA{{0,I,", Ask("DA"));
        Assert.Contains($",{4 + Plan.Daily},0,", Ask("DA"));
    }

    [Fact]
    public void Hits_fill_the_bar_and_the_picks_come_with_the_end_of_the_game()
    {
        // One item short of the bar, so a single hit fills it. The items shown may pass the bar,
        // as worth is added without a cap.
        Change((_, progress) => progress.Items = Plan.Bar - 1);
        Stand.Play(new GameJoined(Stand.Player, 1, Table));
        Assert.Equal($"DM{{0,1,0,0,{Plan.Bar - 1},{Plan.Bar},{Plan.Picks},0,{Plan.Hits}}}", Heard[^1]);
        Hit(1);
        var worth = Plan.Rewards.At(Table, Stand.Feed);
        Assert.Equal($"DM{{0,1,1,{worth},{Plan.Bar - 1 + worth},{Plan.Bar},{Plan.Picks},1,{Plan.Hits}}}", Heard[^1]);
        // The player comes back to the game after a moment.
        Stand.Play(new GameJoined(Stand.Player, 1, Table));
        // A full bar only earns the picks; they are paid when the game finishes, and finishing a
        // second time pays nothing more.
        Assert.Equal(5, Picks());
        Stand.Finish(Table, hasWon: false);
        Assert.Equal($"DN{{{Plan.Picks}}}", Heard[^1]);
        Stand.Finish(Table, hasWon: false);
        Assert.Equal(5 + Plan.Picks, Picks());
    }

    [Fact]
    public void Only_so_many_hits_count_in_a_game()
    {
        Stand.Play(new GameJoined(Stand.Player, 1, Table));
        // Each turn has two hits, so twice as many are made as the plan counts in a game.
        for (var i = 0; i < Plan.Hits; i++)
            Hit(2);
        Assert.Equal(Plan.Hits * Plan.Rewards.At(Table, Stand.Feed), Change((_, progress) => progress.Items));
    }

    private long Picks() => Count(goods => goods.Count(StickersDesk.Picks));

    private long Count(Func<Belongings, long> count) => Change((goods, _) => count(goods));

    private void Hit(int times) =>
        Stand.Play(
            new TurnPlayed(
                Stand.Player,
                1,
                Table,
                [.. Enumerable.Repeat(new PlayedStep(8, 5, Hit: true, Left: 1), times)]
            )
        );
}
