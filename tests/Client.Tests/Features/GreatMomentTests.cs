using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>What isn't shown while a great prize fills the screen.</summary>
public sealed class GreatMomentTests
{
    [Fact]
    public void No_finished_task_is_reported_while_a_great_prize_is_shown() =>
        Assert.Empty(
            Exhibit
                .Find("PickerTierWon")!
                .Look(stage =>
                {
                    Assert.True(GreatMoment.isOnShow);
                    Bg.C.achievements.OnTaskCompleteRecieved(new());
                    stage.Run(6);
                    Assert.Null(stage.Root.Find<AchievementsTaskCompleteNotificationView>());
                })
        );
}
