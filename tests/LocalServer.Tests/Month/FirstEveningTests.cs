using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer.Month.Tests;

/// <summary>Tests how many players win their first prize in a feature on the evening on which it opens.</summary>
public sealed class FirstEveningTests
{
    private const int Games = 6;
    private const int Players = 8;

    // The feature's names in FeatureLevels and in Claims, the message that brings its first prize, and how many of the
    // eight players must win that.
    [Theory]
    [InlineData("achievements", "achievements", "AE", 6)]
    [InlineData("album", "album", "AS", 8)]
    [InlineData("battlepass", "battle pass", "F5", 8)]
    [InlineData("bingo", "bingo", "H4", 5)]
    [InlineData("crafting", "crafting", "J4", 8)]
    [InlineData("Formula", "formula", "TH", 8)]
    [InlineData("Leagues", "leagues", "IF", 6)]
    [InlineData("Milestone", "milestone", "CD", 8)]
    [InlineData("minigame", "mini-game", "N3", 8)]
    [InlineData("monopoly", "dice board", "Q6", 6)]
    [InlineData("picker", "picker", "P7", 6)]
    [InlineData("SnL", "snakes", "Z8", 6)]
    [InlineData("SpecialStickers", "stickers", "DD", 8)]
    [InlineData("TileMatching", "tiles", "HJ", 8)]
    [InlineData("topical", "topical", "PE", 6)]
    // The lava quest asks for three wins in a row, and these players pay no gems to go on after a loss.
    [InlineData("LavaQuest", "lava", "QG", 2)]
    public void The_first_prize_is_near(string feature, string claims, string first, int least)
    {
        var evenings = Enumerable.Range(1, Players).Select(seed => Play(seed, feature, claims, first)).ToList();
        Assert.True(evenings.Count(game => game <= Games) >= least, string.Join(' ', evenings));
    }

    /// <returns>The number of games until the prize; more than an evening has when there was none.</returns>
    private static int Play(int seed, string feature, string claims, string first)
    {
        using var player = new Visitor(seed, FeatureLevels.Of(feature));
        var luck = new Random(seed);
        var game = 0;
        player.Collect(claims);
        while (!player.Claimed.Contains(first) && game++ < Games)
        {
            player.Play(wins: luck.Next(2) == 0);
            player.Collect(claims);
        }
        return game;
    }
}
