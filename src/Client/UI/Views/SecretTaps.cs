namespace Kestrune.Client.UI;

/// <summary>Calls back when a view is tapped a number of times within three seconds, which hardly happens by accident.</summary>
public sealed class SecretTaps(int wanted, Action found)
{
    private const double SERIES_TIME = 3;

    private double _seriesEnd;
    private int _count;

    public void Tap()
    {
        var now = Scene.Current.Clock.RealTime;
        if (now > _seriesEnd)
        {
            _count = 0;
            _seriesEnd = now + SERIES_TIME;
        }
        if (++_count == wanted)
            found();
    }
}
