using System.Collections;
using static Kestrune.Client.Features.BattlePass.BattlepassStageData;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>
/// The way of stages, which scrolls from the first to the vault. A stage is built when it first comes into sight. When the player has
/// come further, he sees it.
/// </summary>
public sealed class BattlepassStagesViewHandler : BattlepassLoungeModuleBase, IBattlepassStagesViewHandler
{
    private const float Pitch = 146;
    private const float LaneLength = 876;

    /// <summary>From the start of the way to its groove, and from there to what fills it.</summary>
    private const float GrooveStart = 24;
    private const float GrooveRim = 3;

    /// <summary>How far the groove leads beyond the last stage, below the vault.</summary>
    private const float GrooveEnd = 49;
    private const float ScrollTime = 0.25f;
    private const float WayBackTime = 0.6f;
    private const float MostFillTime = 0.25f;
    private const float PauseBeforeFill = 1.5f;
    private const float PauseWithoutNews = 1;
    private const float PauseAfterUnlock = 1;
    private const float UnlockGap = 0.03f;

    [FromView]
    private readonly ScrollView _stagesScroll = null!;

    [FromView]
    private readonly Node _lanes = null!,
        _dusk = null!,
        _groove = null!,
        _grooveFill = null!,
        _stagesContainer = null!,
        _vaultContainer = null!;

    [FromView]
    private readonly Template _lane = null!;

    [FromView]
    private readonly BattlepassProgressBarDivider _stagesDivider = null!;

    /// <summary>Those that were in sight already.</summary>
    private BattlepassStageLayout?[] _stageLayouts = [];

    /// <summary>Counts how often the server has told how things stand.</summary>
    private int _telling;

    /// <summary>Stages that the player has reached, but not yet seen himself reach.</summary>
    private Range? _held;
    private BattlepassTextColorTypes? _textColors;
    private Routine? _levelUp;
    private bool _isLevelUpFinished;
    private bool _isPurchaseAwaited;

    private int Count => progress?.freemiumPassData.Count ?? 0;

    public float GetCurrentNormalizedPosition() => _stagesScroll.Position;

    public void SetScrollRect(float normHorPos) => _stagesScroll.Position = normHorPos;

    public Node? GetStageLayout(int stageId) => GetStage(stageId)?.Node;

    public void OnStageAwarded(BattlepasStageAwardModel model)
    {
        if (GetStage(model.stageId) is { } stage)
            (model.isPremium ? stage.PremiumStage : stage.FreeStage).OnStageAwarded(model.awardedPrizes);
    }

    public void OnStageAwardFailed()
    {
        foreach (var stage in _stageLayouts.OfType<BattlepassStageLayout>())
        {
            stage.FreeStage.OnAwardFailed();
            stage.PremiumStage.OnAwardFailed();
        }
    }

    protected override void OnSetModel()
    {
        _textColors = textColors;
        _stagesScroll.OnScroll.Add(_ => ShowStages());
        Listen(controller.onPurchaseSuccessfull, CallOnPurchaseRoutine);
    }

    protected override void OnProgressChange()
    {
        if (_levelUp != null)
            services.StopRoutine(_levelUp);
        _held = null;
        CreateStages();
        _isPurchaseAwaited = !isPremiumActive;
        _levelUp = services.StartRoutine(
            LevelUpRoutine(
                progress!.currentStage,
                progress.prevStage,
                !_isLevelUpFinished && BattlepassFTUEViewHandler.ShouldShowFtue(controller, planType)
            )
        );
    }

    protected override void OnResize() => ShowStages();

    private BattlepassStageLayout? GetStage(int stageId) => stageId >= 0 && stageId < Count ? Build(stageId) : null;

    private void CreateStages()
    {
        _telling++;
        if (_stageLayouts.Length != Count)
            LayOut();
        ShowStages();
    }

    /// <summary>The way is as long as there are stages, with the vault behind the last one.</summary>
    private void LayOut()
    {
        _stagesContainer.DestroyChildren();
        _lanes.DestroyChildren();
        _stageLayouts = new BattlepassStageLayout?[Count];
        var end = Count * Pitch;
        var vault = progress!.isVaultActive ? _vaultContainer.Width : 0;
        _stagesScroll.Content.Width = end + vault;
        _vaultContainer.At(end, 0, _vaultContainer.Width, _vaultContainer.Height);
        _groove.Width = end + (vault > 0 ? GrooveEnd : 0) - GrooveStart;
        // One more on each side is seen when the way is pulled beyond its end.
        for (var x = -LaneLength; x < end + vault + LaneLength; x += LaneLength)
            _lane.Create(_lanes).At(x, 0, LaneLength, _lanes.Height);
    }

    /// <summary>The first steps point at a stage, which has to stay in sight.</summary>
    public bool isHeldStill
    {
        get;
        set
        {
            field = value;
            _stagesScroll.PlayerScrolls = !value;
        }
    }

    private void ShowStages()
    {
        if (Count == 0 || _stageLayouts.Length != Count)
            return;
        // The light stays where it is.
        _dusk.Offset = new(_stagesScroll.Offset, 0);
        var first = (int)(_stagesScroll.Offset / Pitch);
        var last = (int)((_stagesScroll.Offset + _stagesScroll.ViewLength) / Pitch);
        for (var index = 0; index < Count; index++)
            if (index >= first && index <= last)
                Build(index).Node.Active = true;
            else if (_stageLayouts[index] is { Node.Active: true } hidden)
            {
                hidden.Node.Active = false;
                // Whatever was moving there has ended.
                ShowState(hidden, index);
            }
    }

    private BattlepassStageLayout Build(int index)
    {
        var stage = _stageLayouts[index];
        if (stage == null)
        {
            stage = _stageLayouts[index] = controller
                .skin!.viewTemplates["stage"]
                .Create<BattlepassStageLayout>(_stagesContainer);
            stage.Node.At(index * Pitch, 0, Pitch, stage.Node.Height);
            if (_textColors != null)
                stage.LevelView.SetTextColors(_textColors);
            stage.FreeStage.SubscribeButtons(Bg.C.battlepass, planType, index, isPremium: false);
            stage.PremiumStage.SubscribeButtons(Bg.C.battlepass, planType, index, isPremium: true);
        }
        if (stage.Telling != _telling)
        {
            stage.Telling = _telling;
            stage.FreeStage.PopulateGoods(progress!.freemiumPassData[index].goods);
            stage.PremiumStage.PopulateGoods(progress.premiumPassData[index].goods);
            ShowState(stage, index);
        }
        return stage;
    }

    private void ShowState(BattlepassStageLayout stage, int index)
    {
        var free = progress!.freemiumPassData[index].state;
        var isHeld = _held is { } held && index >= held.Start.Value && index < held.End.Value;
        stage.LevelView.SetLevelView(!isHeld && IsReached(free), index);
        stage.FreeStage.SetState(isHeld ? STAGE_STATE_LOCKED : free, isPremiumActive);
        stage.PremiumStage.SetState(
            isHeld || !isPremiumActive ? STAGE_STATE_LOCKED : progress.premiumPassData[index].state,
            isPremiumActive
        );
    }

    private static bool IsReached(string state) => state is STAGE_STATE_COMPLETED or STAGE_STATE_AWARDED;

    /// <summary>Shows how the player has come from one stage to another.</summary>
    private IEnumerator LevelUpRoutine(int currentStage, int previousStage, bool isFTUE)
    {
        // Nobody can click ahead of the first steps.
        using var wait = isFTUE ? controller.Hold("the first steps") : null;
        _stagesScroll.PlayerScrolls = false;
        Bg.Report($"Leveling up from stage {previousStage} to {currentStage}");
        var stageCount = Math.Max(currentStage - previousStage, 1);
        var end = Math.Min(currentStage, Count - 1);
        var fillTime = Math.Min(2f / stageCount, MostFillTime);
        yield return null;
        if (isFTUE || previousStage >= currentStage && !progress!.didVaultJustUnlock)
        {
            Fill(currentStage);
            PlaceStagesDivider(currentStage, playAnim: true);
            if (!isFTUE)
                ScrollTo(currentStage - 1, ScrollTime);
            yield return Wait.Seconds(PauseWithoutNews);
        }
        else
        {
            Hold(previousStage..(end + 1));
            Fill(previousStage);
            ScrollTo(previousStage - 1, ScrollTime);
            PlaceStagesDivider(previousStage, playAnim: false);
            yield return Wait.Seconds(PauseBeforeFill);
            _stagesDivider.PlayExitAnim();
            ScrollTo(currentStage - 1, fillTime * stageCount);
            services.PlaySound("way");
            yield return this.Tween()
                .Number(previousStage, currentStage, fillTime * stageCount, way => Fill((float)way));
            // Behind the last stage there is only the vault, which shows by itself that it has opened.
            if (progress!.didVaultJustUnlock)
                _stagesDivider.Node.Active = false;
            else
                PlaceStagesDivider(currentStage, playAnim: true);
            Release(previousStage, end);
        }
        _levelUp = null;
        _stagesScroll.PlayerScrolls = !isHeldStill;
        wait?.Dispose();
        FinishLevelUp();
    }

    /// <summary>Shows stages as if they were still ahead.</summary>
    private void Hold(Range stages)
    {
        _held = stages;
        ShowStates(stages);
    }

    private void ShowStates(Range stages)
    {
        for (var index = stages.Start.Value; index < stages.End.Value; index++)
            if (_stageLayouts[index] is { } stage)
                ShowState(stage, index);
    }

    private void Release(int first, int last)
    {
        _held = null;
        ShowStates(first..(last + 1));
        for (var index = first; index <= last; index++)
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

    /// <summary>Each opening tells it once.</summary>
    private void FinishLevelUp()
    {
        if (_isLevelUpFinished)
            return;
        _isLevelUpFinished = true;
        controller.OnLevelUpFinish(planType);
        if (!controller.openedFromPurchase)
            ShowWaiting();
    }

    /// <summary>Back to the first prize that waits, if it has gone out of sight on the way.</summary>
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
        var position = GetPosition(Math.Max(stage, 0), Count) * _stagesScroll.Range;
        if (!isHeldStill && Math.Abs(_stagesScroll.Offset - position) > 1)
            _stagesScroll.ScrollTo(position, seconds);
    }

    /// <summary>The last ones are seen from the end of the way.</summary>
    private static float GetPosition(int stage, int count) =>
        count - stage < 4 ? 1 : Math.Clamp((float)stage / count, 0, 1);

    /// <summary>None at the first stage, and none where there is no stage to come to but the vault that has just opened.</summary>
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

    /// <summary>The padlocks fall, and what was missed can be claimed.</summary>
    private IEnumerator OnPurchase()
    {
        services.PlaySound("unlock");
        foreach (var stage in _stageLayouts.OfType<BattlepassStageLayout>().Where(stage => stage.Node.Active))
        {
            services.StartRoutine(stage.PremiumStage.UnlockLock());
            yield return Wait.Seconds(UnlockGap);
        }
        yield return Wait.Seconds(PauseAfterUnlock);
        for (var index = 0; index < Count; index++)
        {
            if (
                IsReached(progress!.freemiumPassData[index].state)
                && progress.premiumPassData[index].state == STAGE_STATE_LOCKED
            )
                controller.SetPremiumStageCompleted(planType, index);
            if (_stageLayouts[index] is not { } stage)
                continue;
            ShowState(stage, index);
            if (stage.PremiumStage.IsClaimable)
                stage.PremiumStage.PlayShowClaim();
        }
    }
}
