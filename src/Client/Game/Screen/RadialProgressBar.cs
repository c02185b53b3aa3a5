namespace Kestrune.Client.Game;

/// <summary>
/// The clock of a player's reserve, which lasts for the whole game: a bar that is used up, and its minutes and seconds.
/// </summary>
public class RadialProgressBar : Component
{
    [FromView]
    private readonly ProgressBar _progress = null!;

    [FromView]
    private readonly TextField _timerText = null!;

    /// <summary>Sets the share of the reserve that has been used, from 0 to 1.</summary>
    public void SetProgress(float value) => _progress.SetValue(1 - Math.Clamp(value, 0, 1));

    public void Clear()
    {
        SetProgress(1);
        _timerText.text = "";
        SetGlobal(false);
    }

    public void UpdateTimerText(int seconds) => _timerText.text = $"{seconds / 60}:{seconds % 60:00}";

    /// <summary>Shows or hides the bar of the reserve.</summary>
    public void SetGlobal(bool isGlobal) => _progress.Node.Active = isGlobal;
}
