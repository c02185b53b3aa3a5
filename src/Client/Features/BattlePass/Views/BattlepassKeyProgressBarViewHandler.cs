using System.Collections;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>
/// The bar with the keys for the present stage, and the stage's number. After the last stage, each full bar adds coins to the
/// vault, if the pass has one.
/// </summary>
public sealed class BattlepassKeyProgressBarViewHandler
    : BattlepassLoungeModuleBase,
        IBattlepassKeyProgressBarViewHandler
{
    private const float FullLength = 480;
    private const float fillDurationPerLevel = 0.5f;

    /// <summary>The seconds in which the lounge comes onto the screen as a picture, in which no movement could be seen.</summary>
    private const float EntranceTime = 0.5f;

    [FromView]
    private readonly Node _progressBarFillImage = null!,
        _coinContainer = null!,
        _completedContainer = null!,
        _LevelContainer = null!;

    [FromView]
    private readonly Label _progressTxt = null!,
        _currentStageTxt = null!,
        _coinAwardTxt = null!;

    [FromView]
    private readonly BattlepassKeyFlyAnimation _coinAnim = null!;

    private Sequence? _activeSequence;
    private Routine? _start;

    protected override void OnSetModel()
    {
        _currentStageTxt.FontColor = textColors?.keyProgressBarViewColor ?? _currentStageTxt.FontColor;
        Listen(controller.onItemBalanceChange, Follow);
    }

    protected override void OnProgressChange()
    {
        var now = progress!;
        var isAccumulating = controller.IsVaultAccumulating(planType);
        var isFull = isAccumulating
            ? now.vaultThreshold > 0 && now.vaultBalance >= now.vaultThreshold
            : !now.isVaultActive && now.currentStage >= now.freemiumPassData.Count;
        _completedContainer.Active = isFull;
        _coinContainer.Active = isAccumulating && !isFull;
        _LevelContainer.Active = !isAccumulating;
        _coinAwardTxt.Text = Currency.Short(PerBar(now));
        Fill(LengthOf(now.prevItemsBalance, now.previousStageThreshold));
        SetProgressText(now.prevItemsBalance, now.previousStageThreshold);
        SetCurrentStageText(now.prevStage);
        _activeSequence?.Kill();
        if (_start != null)
            services.StopRoutine(_start);
        _start = services.StartRoutine(AnimateProgress(now, isAccumulating && IsVaultLevelUp(now)));
    }

    /// <summary>The coins that a full bar adds to the vault.</summary>
    private static long PerBar(BattlepassProgressModel now) =>
        now.fillBarReactivationAwardAmount?.GetFirstGood()?.Quantity ?? 0;

    /// <summary>
    /// Whether to show the bar running full, because the vault has got coins. False if the vault has only got the last coins
    /// that it lacked.
    /// </summary>
    private static bool IsVaultLevelUp(BattlepassProgressModel now)
    {
        var steps = PerBar(now) >= 1 ? now.vaultThreshold / PerBar(now) : 0;
        var gained = now.vaultStage - now.vaultPrevStage;
        return gained > 0 && !(gained == 1 && now.vaultStage == steps);
    }

    /// <summary>
    /// Moves the bar from the last balance to the present one. It runs full only once, however many stages lie between them.
    /// </summary>
    private IEnumerator AnimateProgress(BattlepassProgressModel now, bool vaultLevelUp)
    {
        yield return controller.WaitUntilShown();
        yield return Wait.Seconds(EntranceTime);
        var (threshold, before) = (now.itemThreshold, now.previousStageThreshold);
        _activeSequence = this.Tween().Sequence();
        if (now.currentStage > now.prevStage || vaultLevelUp)
        {
            _activeSequence.Append(Grow(LengthOf(now.prevItemsBalance, before), FullLength, before));
            _activeSequence.Call(() => LevelUp(now.currentStage));
            _activeSequence.Append(Grow(0, LengthOf(now.itemBalance, threshold), threshold));
        }
        else
            _activeSequence.Append(
                Grow(LengthOf(now.prevItemsBalance, before), LengthOf(now.itemBalance, threshold), threshold)
            );
        _activeSequence.Call(() => SetProgressText(now.itemBalance, threshold));
    }

    private static float LengthOf(int items, int threshold) =>
        threshold < 1 ? 0 : Math.Min((float)items / threshold, 1) * FullLength;

    private Tween Grow(float from, float to, int threshold) =>
        this.Tween()
            .Number(
                from,
                to,
                fillDurationPerLevel,
                length =>
                {
                    Fill((float)length);
                    SetProgressText((int)(length / FullLength * threshold), threshold);
                }
            );

    private void Fill(float length) => _progressBarFillImage.Width = length;

    private void LevelUp(int stage)
    {
        Fill(0);
        SetCurrentStageText(stage);
        services.PlaySound("level");
        Node.Get<Animator>()!.Play("LevelUp");
        if (controller.IsVaultAccumulating(planType))
            _coinAnim.PlayKeyFlyAnimation();
    }

    private void SetProgressText(int itemBalance, int threshold) =>
        _progressTxt.Text = $"{Math.Min(itemBalance, threshold)}/{threshold}";

    /// <param name="currentStage">The number of stages that are done. After the last one, the bar keeps that one's number.</param>
    private void SetCurrentStageText(int currentStage) =>
        _currentStageTxt.Text = $"{Math.Min(currentStage + 1, progress!.freemiumPassData.Count)}";
}
