using System.Diagnostics;

namespace Kestrune.Client.Debug;

/// <summary>
/// Shows once a second how busy the program is, how much memory it needs and which features accept no input. The view can also
/// freeze the game.
/// </summary>
public sealed class StatsView : Component
{
    private const string StatsKey = "ShowStats";
    private const double Interval = 1;
    private const int Megabyte = 1 << 20;

    [FromView]
    private readonly Label _text = null!,
        _held = null!;

    [FromView]
    private readonly ProgressBarSize _load = null!;

    [FromView]
    private readonly BetterToggleButton _freeze = null!;

    private int _frame;
    private double _time;
    private TimeSpan _work;

    private static Preferences Store => Scene.Current.Single(() => new Preferences());

    /// <summary>Whether the statistics are shown at the start, since they were shown when the program last ended.</summary>
    public static bool ShowStatsOnStartUp() => Store.GetInt(StatsKey) == 1;

    public static void Toggle()
    {
        var shown = Bg.V.rootCanvas.Find<StatsView>();
        if (shown != null)
            shown.Node.Destroy();
        else
            new SceneObjectRef("stats").Instantiate(Bg.V.rootCanvas);
        Store.Set(StatsKey, (shown == null).ToInt());
    }

    protected override void OnEnable()
    {
        ShowLoad();
        Run(KeepShowingLoad());
        _freeze.Init(Scene.Clock.Scale == 0, Freeze);
    }

    /// <summary>Ends the freeze, since the switch for it disappears with this view.</summary>
    protected override void OnDisable() => Freeze(false);

    private void Freeze(bool isFrozen)
    {
        if (isFrozen != (Scene.Clock.Scale == 0))
            Scene.Clock.Scale = isFrozen ? 0 : 1;
    }

    private System.Collections.IEnumerator KeepShowingLoad()
    {
        while (true)
        {
            yield return Wait.RealSeconds(Interval);
            ShowLoad();
        }
    }

    private void ShowLoad()
    {
        using var process = Process.GetCurrentProcess();
        var (clock, work) = (Scene.Clock, process.TotalProcessorTime);
        var passed = Math.Max(clock.RealTime - _time, double.Epsilon);
        var load = (work - _work) / TimeSpan.FromSeconds(passed);
        _load.SetValue((float)Math.Min(load, 1));
        _text.Text = FormattableString.Invariant(
            $"{(clock.Frame - _frame) / passed:0} frames  {load:0.0 %} of a core  {process.WorkingSet64 / Megabyte} MB  {((long)Scene.Root.FindAll<Component>().Count).FormatAbbreviation()} components"
        );
        (_frame, _time, _work) = (clock.Frame, clock.RealTime, work);
        _held.Text = string.Join(
            "  ",
            Bg.C.GetFeatures()
                .Where(feature => !feature.isInteractable)
                .Select(feature => $"{feature.name} waits for {feature.holders}")
        );
    }
}
