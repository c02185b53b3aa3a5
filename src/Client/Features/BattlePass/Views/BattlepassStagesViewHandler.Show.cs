using System.Collections;
using static Kestrune.Client.Features.BattlePass.BattlepassStageData;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>The part of the track that shows how the player has come further, and how the premium side unlocks.</summary>
public sealed partial class BattlepassStagesViewHandler
{
    private const float ScrollTime = 0.25f;
    private const float WayBackTime = 0.6f;

    /// <summary>The most seconds that the track's groove takes to fill for one stage.</summary>
    private const float MostFillTime = 0.25f;

    /// <summary>The most seconds that the track's groove takes to fill for all new stages together.</summary>
    private const float MostWayTime = 2;
    private const float PauseBeforeFill = 1.5f;
    private const float PauseWithoutNews = 1;
    private const float PauseAfterUnlock = 1;
    private const float UnlockGap = 0.03f;

    [FromView]
    private readonly Node _grooveFill = null!;

    [FromView]
    private readonly BattlepassProgressBarDivider _stagesDivider = null!;

    /// <summary>
    /// The stages from the last one that the player has seen to the present one, until they light up; null otherwise.
    /// </summary>
    private Range? _unseen;
    private Routine? _show;
    private bool _wasShown;
    private bool _isPurchaseAwaited;

    private bool IsShownAhead(int index) =>
        _unseen is { } stages && index >= stages.Start.Value && index < stages.End.Value;

    private void StopShow()
    {
        if (_show != null)
            services.StopRoutine(_show);
        _unseen = null;
    }

    private void ShowWay()
    {
        var isFTUE = !_wasShown && BattlepassFTUEViewHandler.ShouldShowFtue(controller, planType);
        _show = services.StartRoutine(LevelUpRoutine(progress!.currentStage, progress.prevStage, isFTUE));
    }

    private IEnumerator LevelUpRoutine(int currentStage, int previousStage, bool isFTUE)
    {
        // The player could otherwise claim the first reward before the introduction asks for it.
        using var wait = isFTUE ? controller.Hold("the introduction") : null;
        _stagesScroll.PlayerScrolls = false;
        Bg.Report($"Leveling up from stage {previousStage} to {currentStage}");
        yield return null;
        if (isFTUE || previousStage >= currentStage && !progress!.didVaultJustUnlock)
            yield return StandAt(currentStage, isFTUE);
        else
            yield return ComeTo(currentStage, previousStage);
        _show = null;
        _stagesScroll.PlayerScrolls = !isHeldStill;
        wait?.Dispose();
        OnLevelUpFinish();
    }

    /// <summary>Shows the player's stage at once, without the way along the track.</summary>
    private IEnumerator StandAt(int stage, bool isFTUE)
    {
        Fill(stage);
        PlaceStagesDivider(stage, playAnim: true);
        if (!isFTUE)
            ScrollTo(stage - 1, ScrollTime);
        yield return Wait.Seconds(PauseWithoutNews);
    }

    private IEnumerator ComeTo(int stage, int from)
    {
        var steps = Math.Max(stage - from, 1);
        var seconds = Math.Min(MostWayTime, MostFillTime * steps);
        var reached = from..(Math.Min(stage, Count - 1) + 1);
        _unseen = reached;
        ShowStates(reached);
        Fill(from);
        ScrollTo(from - 1, ScrollTime);
        PlaceStagesDivider(from, playAnim: false);
        yield return Wait.Seconds(PauseBeforeFill);
        _stagesDivider.PlayExitAnim();
        ScrollTo(stage - 1, seconds);
        services.PlaySound("way");
        yield return this.Tween().Number(from, stage, seconds, way => Fill((float)way));
        // Behind the last stage there is only the vault, which shows by itself that it has opened.
        if (progress!.didVaultJustUnlock)
            _stagesDivider.Node.Active = false;
        else
            PlaceStagesDivider(stage, playAnim: true);
        Reveal(reached);
    }

    /// <summary>Lights up the finished stages of a range, and shows which of their rewards can be claimed.</summary>
    private void Reveal(Range stages)
    {
        _unseen = null;
        ShowStates(stages);
        for (var index = stages.Start.Value; index < stages.End.Value; index++)
        {
            if (_stageLayouts[index] is not { } stage || !IsReached(progress!.freemiumPassData[index].state))
                continue;
            stage.LevelView.PlayLevelUpAnim();
            foreach (var prize in new[] { stage.FreeStage, stage.PremiumStage })
                if (prize.IsClaimable)
                    prize.PlayShowClaim();
        }
        services.PlaySound("stage");
    }

    private void ShowStates(Range stages)
    {
        for (var index = stages.Start.Value; index < stages.End.Value; index++)
            if (_stageLayouts[index] is { } stage)
                ShowState(stage, index);
    }

    /// <summary>Tells the controller, once for each opening, that the player has seen the present stage.</summary>
    private void OnLevelUpFinish()
    {
        if (_wasShown)
            return;
        _wasShown = true;
        controller.OnLevelUpFinish(planType);
        if (!controller.openedFromPurchase)
            ShowWaiting();
    }

    /// <summary>Scrolls back to the first stage with a reward to claim, if this stage has gone out of sight.</summary>
    private void ShowWaiting()
    {
        var first = Enumerable.Range(0, Count).FirstOrDefault(IsWaiting, Count);
        if (first * Pitch < _stagesScroll.Offset)
            ScrollTo(first, WayBackTime);
    }

    private bool IsWaiting(int index) =>
        progress!.freemiumPassData[index].state == STAGE_STATE_COMPLETED
        || isPremiumActive && progress.premiumPassData[index].state == STAGE_STATE_COMPLETED;

    /// <summary>Fills the groove up to a stage, or to a place between two.</summary>
    private void Fill(float stage) => _grooveFill.Width = (stage + .5f) * Pitch - GrooveStart - GrooveRim;

    private void ScrollTo(int stage, float seconds)
    {
        // On a short track, the last stages would lie beyond the edge.
        var position = Math.Max(
            GetPosition(Math.Max(stage, 0), Count) * _stagesScroll.Range,
            Math.Min((stage + 2) * Pitch - _stagesScroll.ViewLength, _stagesScroll.Range)
        );
        if (!isHeldStill && Math.Abs(_stagesScroll.Offset - position) > 1)
            _stagesScroll.ScrollTo(position, seconds);
    }

    /// <summary>The place to which the track scrolls for a stage, from 0 to 1. For the last stages it is the end.</summary>
    private static float GetPosition(int stage, int count) =>
        count - stage < 4 ? 1 : Math.Clamp((float)stage / count, 0, 1);

    /// <summary>Marks the player's stage, unless it is the first one, or all stages are done.</summary>
    private void PlaceStagesDivider(int currentStage, bool playAnim)
    {
        var lastState = progress!.freemiumPassData[^1].state;
        _stagesDivider.Node.Active =
            currentStage > 0
            && currentStage < Count
            && (
                currentStage < Count - 1
                || lastState == STAGE_STATE_IN_PROGRESS
                || progress.didVaultJustUnlock && lastState != STAGE_STATE_COMPLETED
            );
        if (!_stagesDivider.Node.Active)
            return;
        _stagesDivider.Node.At(currentStage * Pitch, 0, Pitch, _stagesDivider.Node.Height);
        if (playAnim)
            _stagesDivider.PlayEnterAnim();
        else
            _stagesDivider.PlayIdleAnim();
    }

    private void CallOnPurchaseRoutine()
    {
        if (_isPurchaseAwaited && progress != null)
            services.StartRoutine(OnPurchase());
        _isPurchaseAwaited = false;
    }

    /// <summary>Unlocks the premium side: the padlocks fall, and the rewards of reached stages can be claimed.</summary>
    private IEnumerator OnPurchase()
    {
        using var show = controller.Hold("the premium side");
        services.PlaySound("unlock");
        foreach (var stage in _stageLayouts.OfType<BattlepassStageLayout>().Where(stage => stage.Node.Active))
        {
            services.StartRoutine(stage.PremiumStage.UnlockLock());
            yield return Wait.Seconds(UnlockGap);
        }
        yield return Wait.Seconds(PauseAfterUnlock);
        for (var index = 0; index < Count; index++)
        {
            if (_stageLayouts[index] is not { } stage)
                continue;
            ShowState(stage, index);
            if (stage.PremiumStage.IsClaimable)
                stage.PremiumStage.PlayShowClaim();
        }
        yield return Wait.Seconds(PauseAfterUnlock);
        controller.OnPremiumShown(planType);
    }
}
