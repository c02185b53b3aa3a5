using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Accounts;

/// <summary>Messages that tell the player's totals, such as experience and balance.</summary>
public sealed class TotalsTests : IDisposable
{
    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Experience_is_exact_however_much_there_is()
    {
        Answers.Receive("T8{1,{0,0,0,20000001,0,0,0,500}}");
        Assert.Equal((20_000_001, 500), (Bg.M.player.xp, Bg.M.player.balance));
    }

    [Fact]
    public void Another_player_has_nothing_of_the_last_one()
    {
        Bg.M.player.SetUserId(1);
        Bg.M.goods.Set(GoodPicker.CODE, 5);
        Bg.M.player.SetUserId(2);
        Assert.Equal(0, Bg.M.goods[GoodPicker.CODE]);
    }

    /// <summary>The server's refusal to resume a game holds no balance, so the player's coins must stay as they are.</summary>
    [Fact]
    public void A_game_that_cant_be_had_back_says_nothing_of_the_balance()
    {
        Bg.M.player.balance = 700;
        Answers.Receive("G1{12,1,11}");
        Assert.Equal(700, Bg.M.player.balance);
        Answers.Receive("B4{0,9,{},{},900}");
        Assert.Equal(900, Bg.M.player.balance);
    }

    /// <summary>
    /// The prize of a contest changes the balance only while its popup is open, and a claim of an unknown kind never does.
    /// </summary>
    [Fact]
    public void A_prize_counts_where_somebody_shows_it()
    {
        Bg.M.player.balance = 700;
        Answers.Receive("B4{0,2,{1},{{C,50}},900}");
        Answers.Receive("B2{12,200,0,0,0,900,0}");
        Assert.Equal(700, Bg.M.player.balance);
        ContestTester.ShowContestRewards(rank: 1, isInRoom: false, hasRace: false);
        _client.Run(1);
        Answers.Receive("B2{12,200,0,0,0,900,0}");
        Assert.Equal(900, Bg.M.player.balance);
    }
}
