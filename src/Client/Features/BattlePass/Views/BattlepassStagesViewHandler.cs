using static Kestrune.Client.Features.BattlePass.BattlepassStageData;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>
/// The track of stages, with the vault behind the last one if the pass has a vault. A stage is created when it is first needed.
/// When the player has come further, the track shows it.
/// </summary>
public sealed partial class BattlepassStagesViewHandler : BattlepassLoungeModuleBase, IBattlepassStagesViewHandler
{
    private const float Pitch = 146;
    private const float LaneLength = 876;

    /// <summary>The distance from the start of the track to its groove.</summary>
    private const float GrooveStart = 24;

    /// <summary>The distance from the groove's edge to what fills it.</summary>
    private const float GrooveRim = 3;

    /// <summary>How far the groove leads beyond the last stage, towards the vault.</summary>
    private const float GrooveEnd = 49;

    [FromView]
    private readonly ScrollView _stagesScroll = null!;

    [FromView]
    private readonly Node _lanes = null!,
        _dusk = null!,
        _groove = null!,
        _stagesContainer = null!,
        _vaultContainer = null!;

    [FromView]
    private readonly Template _lane = null!;

    /// <summary>The stages that were created already; null for the others.</summary>
    private BattlepassStageLayout?[] _stageLayouts = [];

    /// <summary>
    /// The number of progress messages that this lounge has shown. A stage that shows an earlier one is updated when it comes
    /// into sight.
    /// </summary>
    private int _progressNumber;

    private BattlepassTextColorTypes? _textColors;

    /// <summary>Whether the track can't be scrolled, because the introduction is running.</summary>
    public bool isHeldStill
    {
        get;
        set
        {
            field = value;
            _stagesScroll.PlayerScrolls = !value;
        }
    }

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
        StopShow();
        CreateStages();
        _isPurchaseAwaited = !isPremiumActive;
        ShowWay();
    }

    protected override void OnResize() => ShowStages();

    private BattlepassStageLayout? GetStage(int stageId) => stageId >= 0 && stageId < Count ? Build(stageId) : null;

    private void CreateStages()
    {
        _progressNumber++;
        if (_stageLayouts.Length != Count)
            LayOut();
        ShowStages();
    }

    /// <summary>Lays out the track for all stages, with the vault behind the last one.</summary>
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
        // One more piece on each side is seen when the track is pulled beyond its end.
        for (var x = -LaneLength; x < end + vault + LaneLength; x += LaneLength)
            _lane.Create(_lanes).At(x, 0, LaneLength, _lanes.Height);
    }

    private void ShowStages()
    {
        if (Count == 0 || _stageLayouts.Length != Count)
            return;
        // The light doesn't scroll with the track.
        _dusk.Offset = new(_stagesScroll.Offset, 0);
        var first = (int)(_stagesScroll.Offset / Pitch);
        var last = (int)((_stagesScroll.Offset + _stagesScroll.ViewLength) / Pitch);
        for (var index = 0; index < Count; index++)
            if (index >= first && index <= last)
                Build(index).Node.Active = true;
            else if (_stageLayouts[index] is { Node.Active: true } hidden)
            {
                hidden.Node.Active = false;
                // Hiding has broken off the stage's animations, so its state is set anew.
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
        if (stage.ProgressNumber != _progressNumber)
        {
            stage.ProgressNumber = _progressNumber;
            stage.FreeStage.PopulateGoods(progress!.freemiumPassData[index].goods);
            stage.PremiumStage.PopulateGoods(progress.premiumPassData[index].goods);
            ShowState(stage, index);
        }
        return stage;
    }

    private void ShowState(BattlepassStageLayout stage, int index)
    {
        var free = progress!.freemiumPassData[index].state;
        var isAhead = IsShownAhead(index);
        stage.LevelView.SetLevelView(!isAhead && IsReached(free), index);
        stage.FreeStage.SetState(isAhead ? STAGE_STATE_LOCKED : free, isPremiumActive);
        stage.PremiumStage.SetState(
            isAhead || !isPremiumActive ? STAGE_STATE_LOCKED : progress.premiumPassData[index].state,
            isPremiumActive
        );
    }

    private static bool IsReached(string state) => state is STAGE_STATE_COMPLETED or STAGE_STATE_AWARDED;
}
