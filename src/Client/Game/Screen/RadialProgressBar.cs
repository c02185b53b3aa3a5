using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>The reserve of a player: a ring around his face that is used up, and its seconds.</summary>
public class RadialProgressBar : Component
{
    private static readonly SKColor Danger = Css.Color("#bf4b38");

    [FromView]
    private readonly Node _face = null!;

    [FromView("ring")]
    private readonly Panel _progress = null!;

    [FromView]
    private readonly TextField _timerText = null!;

    /// <summary>The share that has been used, from 0 to 1; a ring that is all used isn't seen.</summary>
    public void SetProgress(float value) =>
        _progress.Painter = new RingPainter
        {
            Value = 1 - Math.Clamp(value, 0, 1),
            Width = 7,
            Track = SKColors.Transparent,
            Face = Danger,
        };

    public void Clear()
    {
        SetProgress(1);
        _timerText.text = "";
        _face.Active = false;
    }

    public void UpdateTimerText(int seconds) => _timerText.text = $"{seconds}";

    public void SetGlobal(bool isGlobal)
    {
        _timerText.fontColor = isGlobal ? Danger : SKColors.White;
        _face.Active = isGlobal;
    }
}
