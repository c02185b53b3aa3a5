namespace Kestrune.Client.Features.BattlePass;

/// <summary>A stage of the track: its number between its two rewards.</summary>
public sealed class BattlepassStageLayout : Component
{
    [FromView]
    private readonly BattlepassStageViewHandler _premiumStep = null!,
        _freeStep = null!;

    [FromView]
    private readonly BattlepassStageLevelViewHandler _levelView = null!;

    public BattlepassStageViewHandler PremiumStage => _premiumStep;

    public BattlepassStageViewHandler FreeStage => _freeStep;

    public BattlepassStageLevelViewHandler LevelView => _levelView;

    /// <summary>Which of the server's progress messages the stage shows, counted since the lounge has opened.</summary>
    internal int ProgressNumber { get; set; }
}

/// <summary>The number of a stage: on walnut, and on ivory once the stage is done.</summary>
public sealed class BattlepassStageLevelViewHandler : Component
{
    [FromView]
    private readonly Node _levelLockedContainer = null!,
        _levelOpenContainer = null!;

    [FromView]
    private readonly Label _levelLockedText = null!,
        _levelOpenText = null!;

    public void SetTextColors(BattlepassTextColorTypes colors)
    {
        _levelLockedText.FontColor = colors.progressBarLockedColor ?? _levelLockedText.FontColor;
        _levelOpenText.FontColor = colors.progressBarActiveColor ?? _levelOpenText.FontColor;
    }

    /// <param name="isCompleted">Whether to show the stage as done.</param>
    /// <param name="stageLevel">The number of the stage, from 0.</param>
    public void SetLevelView(bool isCompleted, int stageLevel)
    {
        _levelLockedText.Text = _levelOpenText.Text = $"{stageLevel + 1}";
        SetLevelAnimationState(isCompleted);
    }

    public void SetLevelAnimationState(bool isCompleted)
    {
        _levelOpenContainer.Active = isCompleted;
        _levelLockedContainer.Active = !isCompleted;
    }

    public void PlayLevelUpAnim() => Node.Get<Animator>()!.Play("levelUp");
}

/// <summary>Marks the player's stage on the track.</summary>
public sealed class BattlepassProgressBarDivider : Component
{
    public void PlayEnterAnim() => Play("enter");

    public void PlayIdleAnim() => Play("idle");

    public void PlayExitAnim()
    {
        if (Node.Active)
            Play("exit");
    }

    private void Play(string state) => Node.Get<Animator>()!.Play(state);
}
