namespace Kestrune.Client.Util;

/// <summary>Brings changed preferences to the disk soon, many changes at once.</summary>
public sealed class PreferencesSaver : SceneSystem
{
    private const double Delay = 0.5;
    private const double DelayAfterFailure = 30;

    private double? _due;

    public override Phase Phase => Phase.Late;

    public override double? NextWake => _due;

    /// <summary>Saves at once. A full disk ends nothing: it is tried again later.</summary>
    public void Save()
    {
        try
        {
            Scene.Single<Preferences>()?.Save();
            _due = null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            _due = Scene.Clock.RealTime + DelayAfterFailure;
            LoggerController.Instance?.LogError($"Preferences can't be saved: {error.Message}");
        }
    }

    protected override void Step()
    {
        if (Scene.Single<Preferences>() is not { HasChanges: true })
        {
            _due = null;
            return;
        }
        _due ??= Scene.Clock.RealTime + Delay;
        if (Scene.Clock.RealTime >= _due)
            Save();
    }
}
