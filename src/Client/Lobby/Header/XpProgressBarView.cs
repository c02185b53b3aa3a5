using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>The player's level and the way to the next one.</summary>
public class XpProgressBarView : BgViewBehaviour
{
    private const float LevelTime = 1;
    private const float ProgressTime = 1.5f;

    private static readonly SKColor NewLevel = Css.Color("#43240f");

    [FromView]
    private readonly TextField _levelTxt = null!;

    [FromView]
    private readonly Graphic _levelIcon = null!;

    [FromView]
    private readonly ProgressBar _xpProgressBar = null!;

    [FromView]
    private readonly TextField _progressPercentageTxt = null!;

    /// <summary>The progress as a ring around the player's picture.</summary>
    [FromView(Optional = true)]
    private readonly Panel? _xpRing = null;

    private EventSync _updateXpEvent = null!;
    private int _prevLevel;
    private float _prevXpProgressRatio;

    public SKPoint xpIconPos => _levelIcon.Node.WorldPosition;

    /// <summary>Shows a level and the progress within it at once; the next animation starts from there.</summary>
    public void UpdateTexts(int level, float xpProgressRatio)
    {
        _prevLevel = level;
        _prevXpProgressRatio = xpProgressRatio = Within(xpProgressRatio);
        _levelTxt.text = $"{level}";
        _xpProgressBar.SetValue(xpProgressRatio);
        if (_xpRing != null)
            _xpRing.Painter = new RingPainter { Value = xpProgressRatio };
        _progressPercentageTxt.text = $"{Percent(xpProgressRatio)}%";
    }

    /// <summary>
    /// Moves the bar from the progress that was last shown to a new one, through the end of the level if a new level was
    /// reached. Values below 0 stand for the player's present level and progress.
    /// </summary>
    public void AnimateProgress(int level, float xpProgressRatio)
    {
        if (level < 0)
            level = Bg.M.player.level;
        if (xpProgressRatio < 0)
            xpProgressRatio = Within((float)Bg.M.player.xpProgressRatio);
        _levelTxt.CountNumbers(_prevLevel, level, LevelTime);
        var from = _prevXpProgressRatio;
        if (_prevLevel >= level)
        {
            CountPercent(from, xpProgressRatio, ProgressTime);
            _xpProgressBar.SetValueAnimated(xpProgressRatio, ProgressTime);
            return;
        }
        // The whole way takes a fixed time, shared between the two levels.
        var whole = 1 - from + xpProgressRatio;
        var first = whole > 0 ? (1 - from) * ProgressTime / whole : ProgressTime;
        var second = ProgressTime - first;
        CountPercent(from, 1, first).Then(() => CountPercent(0, xpProgressRatio, second));
        _xpProgressBar.SetValueAnimated(
            1,
            first,
            onComplete: () => _xpProgressBar.SetValueAnimated(xpProgressRatio, second, 0)
        );
    }

    /// <summary>Shows the level's badge in gold, for a level that has just been reached.</summary>
    public void Gild()
    {
        ((Panel)_levelIcon).Painter = Bg.assets.content.Value<Painter>("new-level-badge");
        _levelTxt.Node.Get<Label>()!.FontColor = NewLevel;
    }

    public void UpdateXp() => UpdateTexts(Bg.M.player.level, (float)Bg.M.player.xpProgressRatio);

    protected override void Init()
    {
        base.Init();
        _updateXpEvent = new EventSync(() =>
        {
            if (isDisplayed)
                UpdateXp();
        });
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        UpdateXp();
        var touch = _levelIcon.Node.GetOrAdd<ButtonBehaviour>();
        listeners.Add(touch.onTouch, OnTouch);
        listeners.Add<int>(Bg.M.player, nameof(PlayerModel.onLevelUpdate), _ => _updateXpEvent.Invoke());
        listeners.Add<double>(Bg.M.player, nameof(PlayerModel.onXpUpdate), _ => _updateXpEvent.Invoke());
    }

    /// <summary>
    /// The progress, limited to 0 to 1: before the login there is no level to measure it by, and a new level is known
    /// before the experience that has led to it.
    /// </summary>
    private static float Within(float ratio) => float.IsFinite(ratio) ? Math.Clamp(ratio, 0, 1) : 0;

    private static int Percent(float ratio) => (int)MathF.Floor(ratio * 100);

    private IPromise CountPercent(float from, float to, float seconds) =>
        _progressPercentageTxt.CountNumbers(Percent(from), Percent(to), seconds, right: "%");

    /// <summary>Explains experience and levels while the mouse is over the badge, or when it is clicked.</summary>
    private void OnTouch(ButtonBehaviour.TouchType touch)
    {
        if (touch is ButtonBehaviour.TouchType.Click or ButtonBehaviour.TouchType.Over)
            Bg.C.tooltip.ShowTooltip(TooltipId.XP_BAR_TOOLTIP);
        else if (touch == ButtonBehaviour.TouchType.Out)
            Bg.C.tooltip.HideTooltips();
    }
}
