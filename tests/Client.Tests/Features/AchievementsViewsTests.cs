using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>The achievements' lounge without a server. The tests say how far the player is.</summary>
public sealed class AchievementsViewsTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<Problem> _problems = [];

    public AchievementsViewsTests()
    {
        _stage.Scene.Failed += _problems.Add;
        Clients.Open(_stage.Scene);
    }

    private static BgAchievementsController Tasks => Bg.C.achievements;

    private static Node Lounge => Tasks.popup!.Node;

    public void Dispose()
    {
        Assert.Empty(_problems);
        _stage.Dispose();
    }

    /// <summary>Each reward takes up the same share of the bar, however many medals it needs.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(5, 1 / 6f)]
    [InlineData(20, .5f)]
    [InlineData(30, 2 / 3f)]
    [InlineData(100, 1)]
    public void Medals_fill_the_bar_from_reward_to_reward(long medals, float share) =>
        Assert.Equal(share, AchievementsProgressBarViewHandler.ShareOf(medals, [10, 30, 60]), 4);

    [Theory]
    [InlineData("S", AchievementsPanels.multiDayAchievementsPanel, 3, 3)]
    [InlineData("B", AchievementsPanels.multiDayAchievementsPanel, 2, 3)]
    [InlineData("D", AchievementsPanels.dailyAchievementsPanel, 1, 1)]
    public void A_plan_has_the_panels_and_the_explanation_of_its_kind(
        string type,
        AchievementsPanels first,
        int tabs,
        int pages
    )
    {
        Open(type);
        Assert.Equal(first, Tasks.activePanel);
        Assert.Equal(tabs, Lounge.FindAll<AchievementsSinglePanelButtonWrapper>().Count);
        // Finished tasks that can be collected come first, collected ones last.
        var rows = Lounge.FindAll<AchievementsSingleTaskView>();
        Assert.True(rows[0].Node.Descendant("completedParentObject")!.Active);
        Assert.True(rows[^1].Node.Descendant("collectedParentObject")!.Active);
        Tasks.OpenInfo();
        _stage.Run(1);
        Assert.Equal(pages, Bg.V.floatLayer.Find<FeatureInfoPopup>()!.Node.Find<DirectionalPageStack>()!.pageCount);
    }

    /// <summary>
    /// Medals can land when the player has already left the tab with the bar. In a plan without a bar, its rewards can't be collected,
    /// so no mark may point to them.
    /// </summary>
    [Theory]
    [InlineData("S", false)]
    [InlineData("B", true)]
    public void A_step_of_the_bar_marks_its_tab_only_where_there_is_a_bar(string type, bool isMarked)
    {
        Open(type);
        var tab = Tasks.GetMultiDaysTasksModel()!;
        tab.days!.ForEach(day => day.dailyTasks.ForEach(task => task.state = ""));
        tab.progressBarRewards =
        [
            new() { balance = 100, state = AchievementsProgressBarRewardModel.STATE_IN_PROGRESS },
        ];
        Tasks.ChangePanel(AchievementsPanels.dailyAchievementsPanel, null);
        Tasks.UpdateMultiDayBalance(100);
        Assert.Equal(isMarked, Lounge.Descendant("achievementsTabNotification")!.Active);
    }

    /// <summary>No server answers the request.</summary>
    [Fact]
    public void A_collection_that_comes_to_nothing_gives_its_button_back()
    {
        Open("S");
        var button = Lounge.FindAll<AchievementsSingleTaskView>()[0].Node.Descendant("collectButton")!.Get<Button>()!;
        var refusals = 0;
        Tasks.onCollectRefused.Add(() => refusals++);
        button.Click();
        Assert.True(_stage.RunUntil(() => refusals > 0, most: 30));
        Assert.True(button.Interactable);
    }

    [Fact]
    public void A_day_that_ends_closes_the_lounge_which_opens_again()
    {
        Open("S");
        AchievementsTester.SetDayDurationForTesting(2);
        Assert.True(_stage.RunUntil(() => Tasks.popup == null, most: 6));
        Open();
    }

    private void Open(string type)
    {
        AchievementPages.Know(type);
        Open();
    }

    private void Open()
    {
        Tasks.OpenPopup(show: true, fifo: true).Done();
        Assert.True(_stage.RunUntil(() => Tasks.popup is { isDisplayed: true }));
        _stage.Run(2);
    }
}
