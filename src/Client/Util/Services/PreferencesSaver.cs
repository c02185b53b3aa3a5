namespace Kestrune.Client.Util;

/// <summary>Saves preferences to the disk, half a second after the first change that isn't saved yet.</summary>
public sealed class PreferencesSaver : SceneSystem
{
    private const double Delay = 0.5;
    private const double DelayAfterFailure = 30;

    private double? _due;

    public override Phase Phase => Phase.Late;

    public override double? NextWake => _due;

    /// <summary>
    /// Saves the preferences at once, on another thread. If that fails, for instance on a full disk, there is another attempt
    /// half a minute later.
    /// </summary>
    public async Task Save()
    {
        _due = null;
        try
        {
            await (Scene.Single<Preferences>()?.Save() ?? Task.CompletedTask).ConfigureAwait(false);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Scene.Main.Post(() => TryLater(error));
        }
    }

    /// <summary>Saves the last changes before the program ends.</summary>
    public override void Dispose() => Save().Wait();

    protected override void Step()
    {
        if (Scene.Single<Preferences>() is not { HasChanges: true })
        {
            _due = null;
            return;
        }
        _due ??= Scene.Clock.RealTime + Delay;
        if (Scene.Clock.RealTime >= _due)
            _ = Save();
    }

    private void TryLater(Exception error)
    {
        _due = Scene.Clock.RealTime + DelayAfterFailure;
        LoggerController.Instance?.LogError($"Preferences can't be saved: {error.Message}");
    }
}
