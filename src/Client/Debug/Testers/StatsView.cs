using System.Diagnostics;

namespace Kestrune.Client.Debug;

/// <summary>What the program costs, told once a second: frames, its share of a core, memory and nodes.</summary>
public sealed class StatsView : Component
{
    private const double Interval = 1;
    private const int Megabyte = 1 << 20;

    [FromView]
    private readonly Label _text = null!;

    private int _frame;
    private double _time;
    private TimeSpan _work;

    public static void Toggle()
    {
        if (Bg.V.rootCanvas.Find<StatsView>() is { } shown)
            shown.Node.Destroy();
        else
            new SceneObjectRef("stats").Instantiate(Bg.V.rootCanvas);
    }

    protected override void OnEnable()
    {
        Tell();
        Run(TellOften());
    }

    private System.Collections.IEnumerator TellOften()
    {
        while (true)
        {
            yield return Wait.Seconds(Interval);
            Tell();
        }
    }

    private void Tell()
    {
        using var process = Process.GetCurrentProcess();
        var (clock, work) = (Scene.Clock, process.TotalProcessorTime);
        var passed = Math.Max(clock.RealTime - _time, double.Epsilon);
        _text.Text = FormattableString.Invariant(
            $"{(clock.Frame - _frame) / passed:0} frames  {(work - _work) / TimeSpan.FromSeconds(passed):0.0 %} of a core  {process.WorkingSet64 / Megabyte} MB  {Scene.Root.FindAll<Component>().Count} components"
        );
        (_frame, _time, _work) = (clock.Frame, clock.RealTime, work);
    }
}
