/*
 * Checks what is kept off the screen while a great prize is shown, and what clicks do to it. The
 * tests hang picker exhibits on a headless stage, and two of them wait for `GreatMoment.isOnShow`
 * before they go on.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>What isn't shown while a great prize fills the screen.</summary>
public sealed class GreatMomentTests
{
    [Theory]
    [InlineData("PickerTierWon")]
    [InlineData("PickerPlanWon")]
    [InlineData("PickerSnake")]
    public void No_finished_task_is_reported_while_a_prize_is_shown(string prize) =>
        Assert.Empty(
            Exhibit
                .Find(prize)!
                .Look(stage =>
                {
                    Bg.C.achievements.OnTaskCompleteRecieved(new());
                    stage.Run(6);
                    Assert.Null(stage.Root.Find<AchievementsTaskCompleteNotificationView>());
                })
        );

    [Fact]
    public void Neither_amounts_nor_notices_of_other_things_lie_over_a_great_prize()
    {
        using var stage = new Headless();
        Exhibit.Find("PickerTierWon")!.Hang(stage.Scene);
        // One amount and one notice are there before the prize, and a second amount is asked for
        // during it. Both amounts must be gone after half a second, while the notice has two
        // seconds more.
        PrizeAmount.Show(new GoodCoins(210_000), default);
        Bg.assets.templates.achievementsNotifcation.Instantiate<Component>(Bg.V.effectsLayer);
        Assert.True(stage.RunUntil(() => GreatMoment.isOnShow));
        PrizeAmount.Show(new GoodCoins(1), new(500, 500));
        stage.Run(0.5);
        Assert.Null(Bg.V.effectsLayer.Find<PrizeAmount>());
        stage.Run(2);
        Assert.Null(Bg.V.effectsLayer.Find<AchievementsTaskCompleteNotificationView>());
    }

    [Fact]
    public void The_click_after_one_that_hurries_a_great_prize_collects_it()
    {
        using var stage = new Headless();
        Exhibit.Find("PickerTierWon")!.Hang(stage.Scene);
        Assert.True(stage.RunUntil(() => GreatMoment.isOnShow));
        var moment = stage.Root.Find<GreatMoment>()!;
        var collected = 0;
        moment.Node.Descendant("button")!.Get<Button>()!.OnClick.Add(() => collected++);
        // Each number is the count expected after that click: the first click only hurries the
        // show and collects nothing, the second collects once.
        foreach (var count in new[] { 0, 1 })
        {
            moment.OnPointerClick(null!);
            stage.Run();
            Assert.Equal(count, collected);
        }
    }
}
