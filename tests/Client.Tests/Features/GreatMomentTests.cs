using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>What happens while a great prize fills the screen.</summary>
public sealed class GreatMomentTests
{
    [Fact]
    public void Its_title_is_read_before_a_task_is_reported() =>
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
