/*
 * Lets the clock of a summary exhibit run and checks when the momentum on the quest's plate
 * disappears.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>How long a game's result shows the quest's momentum.</summary>
public sealed class QuestSummaryTests
{
    [Fact]
    public void The_momentum_stays_until_it_was_read_also_when_other_plates_take_its_place()
    {
        var problems = Exhibit
            .Find("SummaryQuestMomentum")!
            .Look(stage =>
            {
                var plate = stage.Scene.Root.Descendant("questProgress")!;
                var momentum = plate.Descendant("rightMomentum")!;
                stage.Run(2);
                Assert.True(momentum.Active);
                // Hidden time doesn't count. After 2 visible and 5 hidden seconds the momentum is
                // still there; another 2.5 visible ones, 4.5 in all, end it.
                plate.Alpha = 0;
                stage.Run(5);
                Assert.True(momentum.Active);
                plate.Alpha = 1;
                stage.Run(2.5);
                Assert.False(momentum.Active);
            });
        Assert.Empty(problems);
    }
}
