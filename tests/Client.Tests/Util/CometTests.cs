/*
 * Flies comets along trails and checks when they set out, when they arrive and which nodes they
 * use. The test class is itself the IEffectsController that CometEffectsController works with: it
 * supplies the container, starts and stops routines, and hands out templates. Fly starts a trail
 * whose callbacks raise _reached for each comet and _completed for each trail, and Run moves time
 * on between the checks.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Tests.Util;

/// <summary>Comets: nodes that fly along a trail.</summary>
public sealed class CometTests : IDisposable, IEffectsController
{
    private static readonly SKPoint Start = new(100, 600);
    private static readonly SKPoint End = new(900, 80);

    private readonly Headless _stage = new();
    private readonly Node _layer;
    private readonly CometEffectsController _comets;
    private int _reached;
    private int _completed;

    public CometTests()
    {
        _layer = new Node("effects", _stage.Root).Stretch();
        _comets = new CometEffectsController(this);
    }

    Node IEffectsController._container => _layer;

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Comets_set_out_one_after_another_and_each_arrival_is_told()
    {
        Fly(3);
        _stage.Run(0.15);
        // After 0.15 seconds the second comet is out but still near the start, and the third
        // waits. At 1.07 seconds only the first has arrived, and the trail is complete only with
        // the last.
        Assert.Equal(2, InFlight.Count);
        Assert.True(SKPoint.Distance(InFlight[1].WorldPosition, Start) < 90);
        _stage.Run(0.92);
        Assert.Equal((1, 0), (_reached, _completed));
        _stage.Run(1);
        Assert.Equal((3, 1), (_reached, _completed));
        Assert.Empty(InFlight);
    }

    [Fact]
    public void Trails_of_one_template_share_their_comets_and_keep_their_ends_apart()
    {
        Fly(2);
        Fly(2);
        _stage.Run(2);
        // The two earlier trails left four comets at rest, and this one must reuse them, or the
        // count of coin nodes below would exceed five.
        Fly(4);
        _stage.Run(0.95);
        Assert.Equal(4, InFlight.Count);
        // The template itself is the fifth node.
        Assert.Equal(5, _layer.Children.Count(c => c.Name == "coin"));
        Assert.True(SKPoint.Distance(InFlight[^1].WorldPosition, End) < 400);
        _comets.DesroyAllEffects();
        Assert.Empty(InFlight);

        var template = _comets.GetTemplate("coin")!;
        // The end point belongs to a single trail. Written into the shared template, it would
        // carry over to later ones.
        Assert.DoesNotContain(End, template.waypoints);
        _stage.Run(2);
        // Both counts stem from the first two trails, 2 + 2 comets. The third was stopped in
        // flight and must not report anything later.
        Assert.Equal((4, 2), (_reached, _completed));
    }

    [Fact]
    public void An_unknown_trail_is_reported_and_none_starts()
    {
        var errors = new List<string>();
        QuillmarLogger.OnLog += (text, level) => errors.Add(text);
        _comets.CreateTrail("comet of 1812");
        // A trail of no comets is no error, so the unknown name stays the only entry.
        _comets.CreateTrail("coin", Start, End, cometAmount: 0, onUnitReached: () => _reached++);
        Assert.Contains("comet of 1812", Assert.Single(errors));
    }

    Routine IEffectsController.StartRoutine(IEnumerator routine) => _stage.Scene.Routines.Start(routine);

    void IEffectsController.StopRoutine(Routine handle) => handle.Stop();

    /// <summary>
    /// Any name but "coin" yields null, which the unknown trail relies on. The template is created
    /// in the layer and so counts among its children.
    /// </summary>
    CometTrail? IEffectsController.GetTemplate(string name) =>
        name == "coin" ? Views.Template(name)!.Create<CometTrail>(_layer) : null;

    private static Package Views { get; } = Open();

    /// <summary>
    /// Comets at rest and the template stay in the layer but are inactive, so the active children
    /// are those in flight.
    /// </summary>
    private List<Node> InFlight => [.. _layer.Children.Where(c => c.Active)];

    private void Fly(int count) =>
        _comets.CreateTrail(
            "coin",
            Start,
            End,
            cometAmount: count,
            onUnitReached: () => _reached++,
            onTrailComplete: () => _completed++
        );

    private static Package Open()
    {
        ComponentTypes.Register(typeof(CometTrail).Assembly);
        return new Package(ContentSource.Open(Content.ContentFolder.Path));
    }
}
