namespace Kestrune.Client.Tests.Features;

/// <summary>What lies behind the doors of a raid.</summary>
public sealed class RaidPrizeGiverTests
{
    /// <summary>
    /// In 200 random orders of doors, the prize that the server has drawn is the first to be found three times, at the seventh
    /// door at the latest.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void The_prize_that_was_drawn_is_found_first(int winning)
    {
        for (var seed = 0; seed < 200; seed++)
        {
            var giver = new RaidPrizeGiver(winning, new Random(seed));
            var doors = 0;
            do
            {
                giver.GetSpriteIndex();
                doors++;
            } while (!giver.CheckForMatch());
            Assert.InRange(doors, 3, 7);
            Assert.All(Enumerable.Range(0, 3), icon => Assert.Equal(icon == winning, giver.Given(icon) == 3));
            while (doors++ < 12)
                giver.GetSpriteIndex();
            Assert.All(Enumerable.Range(0, 3), icon => Assert.Equal(4, giver.Given(icon)));
        }
    }
}
