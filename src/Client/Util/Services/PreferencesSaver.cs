namespace Kestrune.Client.Util;

/// <summary>Brings changed preferences to the disk soon, many changes at once.</summary>
public sealed class PreferencesSaver : SceneSystem
{
    private const double Delay = 0.5;
    private const double DelayAfterFailure = 30;

    private double? _due;

    public override Phase Phase => Phase.Late;

    public override double? NextWake => _due;

    protected override void Step()
    {
        var now = Scene.Clock.RealTime;
        if (Scene.Single<Preferences>() is not { HasChanges: true } preferences)
        {
            _due = null;
            return;
        }
        _due ??= now + Delay;
        if (now < _due)
            return;
        try
        {
            preferences.Save();
            _due = null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            _due = now + DelayAfterFailure;
            LoggerController.Instance?.LogError($"Preferences can't be saved: {error.Message}");
        }
    }
}
