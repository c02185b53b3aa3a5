/*
 * Checks the text of ranks that a leaderboard hands to its listeners, and the lookup of titles and
 * colours by group code.
 */
using Kestrune.Client.Common.Models;

namespace Kestrune.Client.Tests.Common;

/// <summary>The ranks that leaderboards tell their listeners, and the titles and colours of league groups.</summary>
public sealed class LeaderboardRecordsTests
{
    [Fact]
    public void A_board_tells_its_first_players_and_the_own_one()
    {
        // The own user is set before the board is filled and lies outside the first 80, so 81
        // pairs prove that he is appended last.
        LeaderboardItemModel.OwnUserId = () => 90;
        var told = "";
        var boards = new LeaderboardsModel();
        boards.OnJoinedRanksData += (_, ranks) => told = ranks;
        var items = Enumerable.Range(1, 100).Select(i => new LeaderboardItemModel { UserId = i, Rank = i });
        boards.SetLeaderboard(LeaderboardType.Friends, new() { Items = [.. items] });
        var pairs = told.Split(',');
        Assert.Equal((81, "1-1", "90-90"), (pairs.Length, pairs[0], pairs[^1]));
    }

    [Fact]
    public void Groups_have_three_steps_and_a_colour()
    {
        Assert.Equal(
            ("BRONZE", "GOLD"),
            (LeaderboardsModel.GetTitleFromGroup(null), LeaderboardsModel.GetColorFromGroup("C7"))
        );
        // "C7" has a colour but no title, and the title lookup throws instead of falling back as
        // it does for null.
        Assert.Throws<KeyNotFoundException>(() => LeaderboardsModel.GetTitleFromGroup("C7"));
    }
}
