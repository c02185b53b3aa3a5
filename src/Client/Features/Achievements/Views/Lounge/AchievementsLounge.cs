using System.Collections;

namespace Kestrune.Client.Features.Achievements;

/// <summary>The lounge of the achievements. It has three layouts, and keeps the one that the plan asks for.</summary>
public sealed class AchievementsLounge : BaseLounge<BaseAchievementsController>
{
    /// <summary>The seconds in which the player can look at the lounge before it is explained.</summary>
    private const float BeforeExplanation = 1.2f;

    [FromView]
    private readonly Node _achievementsBar = null!,
        _dailyOnlyView = null!,
        _achievementsStore = null!;

    public override void Init(FeatureControllerBase controller)
    {
        var layout = ((BaseAchievementsController)controller).activePlan?.planType switch
        {
            AchievementsPlanModel.PLAN_TYPE_BAR => _achievementsBar,
            AchievementsPlanModel.PLAN_TYPE_DAILY => _dailyOnlyView,
            _ => _achievementsStore,
        };
        foreach (var other in new[] { _achievementsBar, _dailyOnlyView, _achievementsStore }.Where(o => o != layout))
        {
            // Detached at once, so that a search doesn't find parts of the unused layouts.
            other.Detach();
            other.Destroy();
        }
        base.Init(controller);
    }

    /// <summary>Lets the lounge enter, and closes it when the plan or the day is over.</summary>
    protected override void OnNormalViewInjectReferencesFinish()
    {
        _controller.loungeListeners.Add(_controller.onTimerEndTimeToCloseFeature, () => Leave(isNewDay: false));
        _controller.loungeListeners.Add(
            _controller.onDailyTimerEnd,
            () => _controller.WhenSeen(() => Leave(isNewDay: _controller.isPlanActive))
        );
        _controller.baseFeature.StartRoutine(Enter());
    }

    /// <param name="isNewDay">Whether only the day is over, and the plan goes on with new tasks.</param>
    private void Leave(bool isNewDay) => _controller.baseFeature.StartRoutine(Exit(isNewDay));

    private IEnumerator Exit(bool isNewDay)
    {
        if (_controller.GetPanelsHandler() is { } panels)
            yield return panels.TurnOffPanels(deactivatePanel: false, playAnim: true);
        if (isNewDay)
            _controller.CloseFeatureOnTimerEnded("achievements new day title", "achievements new day text");
        else
            _controller.CloseFeatureOnTimerEnded();
    }

    private IEnumerator Enter()
    {
        // Another popup may have to leave first.
        yield return Wait.Until(() => _controller.popup is { isDisplayed: true });
        _controller.onCanvasInParentFound.Raise();
        _controller.OnProgressChange.Raise();
        yield return Wait.Seconds(BeforeExplanation);
        ExplainOnce();
    }

    private void ExplainOnce()
    {
        const string Key = "Achievements_main_ftue_shown";
        if (_controller.baseFeature.LoadKeyValue(Key))
            return;
        _controller.baseFeature.SaveKeyValue(Key, true);
        _controller.OpenInfo();
    }
}

/// <summary>Base of the parts of the achievements' lounge, which are told when the player's progress changes.</summary>
public abstract class AchievementsLoungeModuleBase : LoungeModule<BaseAchievementsController>
{
    protected sealed override void OnModel()
    {
        Listen(controller.OnProgressChange, OnProgressChange);
        OnSetModel();
    }

    protected virtual void OnSetModel() { }

    protected virtual void OnProgressChange() { }

    /// <summary>
    /// Shows a prize in the middle of the lounge and lets it fly from there. Used when the place that brought the prize isn't
    /// shown any more.
    /// </summary>
    protected void ShowInMiddle(QuillmarGoodsList goods)
    {
        var place = controller.popup!.Node.Descendant("won")!;
        services.PopulateGoods(place, goods, eGoodsPrize.tier);
        services.StartRoutine(controller.Deliver(place, goods));
    }
}
