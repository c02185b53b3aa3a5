namespace Kestrune.Client.Game;

/// <summary>The clock of a turn: a bar that empties, and its seconds.</summary>
public class HorizontalTimerView : BgViewBehaviour
{
    /// <summary>The seconds left at which the bar turns red.</summary>
    private const int LastSeconds = 5;

    [FromView]
    private readonly ProgressBar _progress = null!;

    [FromView]
    private readonly TextField _timerText = null!;

    private bool _isUrgent;
    private int _seconds = -1;

    /// <param name="seconds">The seconds left.</param>
    /// <param name="share">The time left as a share of the whole turn.</param>
    public void SetTime(int seconds, float share)
    {
        _progress.SetValue(share);
        if (_seconds == seconds)
            return;
        _seconds = seconds;
        _timerText.text = $"{seconds}";
        ShowUrgency(seconds <= LastSeconds);
    }

    public void Restart()
    {
        _seconds = -1;
        _progress.SetValue(1);
        _timerText.text = "";
        ShowUrgency(false);
    }

    public void Show() => SetShown(true);

    public void Hide() => SetShown(false);

    protected override void OnAdded()
    {
        base.OnAdded();
        _timerText.text = "";
        _progress.SetValue(0);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _progress.Stop();
    }

    private void SetShown(bool isShown) => _progress.Node.Active = _timerText.Node.Active = isShown;

    private void ShowUrgency(bool isUrgent)
    {
        if (_isUrgent == isUrgent)
            return;
        _isUrgent = isUrgent;
        _progress.progressBar.Get<Panel>()!.Painter = Bg.assets.content.Value<Painter>(
            isUrgent ? "bar-danger" : "fill"
        );
    }
}
