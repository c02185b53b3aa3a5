/*
 * Checks how the header turns changes of the player's data into labels, bars and positions. The
 * constructor shows a lobby for a player of level 5 with 1,250 coins and 75% progress, and each
 * test starts from there. Tests of animations look once on the way and once after the end, so the
 * stage's running time matters as much as the values.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Lobby;

/// <summary>The lobby's header: coins, level and connection.</summary>
public sealed class HeaderTests : IDisposable
{
    private readonly ClientStage _client = new();
    private readonly HeaderView _header;

    public HeaderTests()
    {
        SampleLobby.Fill(level: 5, balance: 1_250, progress: 0.75);
        _header = SampleLobby.Show().header;
        _client.Run(0.1);
    }

    public void Dispose() => _client.Dispose();

    private string this[string name] => _header.Node.Descendant(name)!.Get<Label>()!.Text;

    [Fact]
    public void Coins_are_counted_up_but_never_above_what_the_player_has()
    {
        // The view is told 5,000 while the player has 4,000. After one second the label is still
        // on its way up from 1,250, and after 2.2 it has stopped at 4,000.
        Bg.M.player.balance = 4_000;
        _header.balanceItemView.OnPlayerBalanceUpdate(5_000);
        _client.Run(1);
        Assert.InRange(int.Parse(this["balance"].Replace(",", "")), 1_251, 3_999);
        _client.Run(1.2);
        Assert.Equal("4,000", this["balance"]);

        Bg.M.player.balance = 9_000;
        Bg.M.player.SetBalanceImmediately(7_000);
        Assert.Equal("7,000", this["balance"]);
        // Waiting as long as a full count takes shows that no count towards 9,000 goes on and
        // overwrites the 7,000.
        _client.Run(2.2);
        Assert.Equal("7,000", this["balance"]);
    }

    [Fact]
    public void A_bar_that_is_hidden_while_it_comes_stays_hidden()
    {
        var shown = _header.Node.Position.Y;
        _header.HideBar(false);
        var arrived = _header.ShowBar(true);
        _client.Run(0.1);
        // The bar is hidden 0.1 seconds into its arrival. The promise of the arrival must still
        // resolve, or whoever waits for it would hang.
        _header.HideBar(false);
        _client.Run(0.6);
        Assert.Equal((shown - HeaderViewBase.height, PromiseState.Resolved), (_header.Node.Position.Y, arrived.State));
    }

    [Fact]
    public void Progress_runs_over_the_end_of_a_level_in_one_go()
    {
        Assert.Equal(("5", "75%"), (this["levelTxt"], this["progressPercentageTxt"]));
        _header.xpProgressBarView.AnimateProgress(6, 0.25f);
        _client.Run(0.7);
        // From 75% of level 5 to 25% of level 6 is half a bar. At 0.7 seconds it is still near the
        // end of the old level, so it doesn't jump or run backwards.
        Assert.InRange(int.Parse(this["progressPercentageTxt"].TrimEnd('%')), 90, 100);
        _client.Run(1);
        Assert.Equal(("6", "25%"), (this["levelTxt"], this["progressPercentageTxt"]));
    }

    /// <summary>The experience that has led to the new level is told only at the end of the match.</summary>
    [Fact]
    public void A_level_that_was_reached_in_a_match_begins_empty()
    {
        (Bg.M.player.minlevelXp, Bg.M.player.maxlevelXp) = (200, 300);
        _header.xpProgressBarView.UpdateTexts(6, (float)Bg.M.player.xpProgressRatio);
        Assert.Equal(("6", "0%"), (this["levelTxt"], this["progressPercentageTxt"]));
    }

    [Fact]
    public void Level_and_progress_follow_the_player()
    {
        Bg.M.player.level = 6;
        Bg.M.player.xp = 99.9;
        _client.Run(0.1);
        // 99.9 becomes "99%": the figure is cut off, not rounded up to a full bar.
        Assert.Equal(("6", "99%"), (this["levelTxt"], this["progressPercentageTxt"]));
        Bg.M.player.gemBalance = 1_234_567;
        Assert.Equal("1,234,567", this["gemBalanceTxt"]);
    }

    [Fact]
    public void A_slow_connection_shows()
    {
        var levels = _header.Node.Descendant("levels")!.Children;
        // Looks for the first active child, so the index stands for the quality shown: 3 at the
        // start, 1 once the latency is 4.
        Assert.Equal(3, levels.ToList().FindIndex(level => level.Active));
        Bg.M.comms.responseLatency = 4;
        _client.Run(0.1);
        Assert.Equal(1, levels.ToList().FindIndex(level => level.Active));
    }
}
