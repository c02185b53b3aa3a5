using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Slots;

/// <summary>The lights around a slot machine, which shine in patterns.</summary>
public sealed class ShiningLights : Component
{
    [FromView]
    private readonly Template _bulb = null!;

    private readonly List<Node> _lights = [];

    private Routine? currentRoutine;

    /// <summary>The ways in which the lights can shine.</summary>
    public enum State
    {
        Off,
        AllOn,
        Alternating,
        Follow,
        DoubleFollow,
        QuadFollow,
        Flashing,
    }

    /// <summary>The pattern in which the lights shine.</summary>
    public State state { get; set; } = State.Alternating;

    /// <summary>
    /// The seconds from one step to the next while lights alternate or flash. Running lights go round in about three times as
    /// long.
    /// </summary>
    public float Speed { get; set; } = 0.4f;

    /// <summary>The number of lights around the edge of the node.</summary>
    public int Count { get; set; } = 50;

    /// <summary>The radius of the corners of the frame on which the lights stand.</summary>
    public float Radius { get; set; } = 28;

    public IReadOnlyList<Node> lights => _lights;

    public void SetState(State value)
    {
        currentRoutine?.Stop();
        currentRoutine = null;
        Light(_ => false);
        state = value;
        var steps = value switch
        {
            State.Alternating => Alternate(),
            State.Follow => Chase(1),
            State.DoubleFollow => Chase(2),
            State.QuadFollow => Chase(4),
            State.Flashing => Flash(),
            _ => null,
        };
        if (value == State.AllOn)
            Light(_ => true);
        if (steps != null && IsLive)
            currentRoutine = Run(steps);
    }

    protected override void OnCreate()
    {
        using var builder = new SKPathBuilder();
        builder.AddRoundRect(Shape.Box(Node.Size, Radius));
        using var way = builder.Detach();
        using var measure = new SKPathMeasure(way, forceClosed: true);
        for (var i = 0; i < Count; i++)
            if (measure.GetPosition(measure.Length * i / Count, out var place))
            {
                var bulb = _bulb.Create(Node);
                bulb.LocalPosition = place;
                _lights.Add(bulb.Descendant("lit")!);
            }
    }

    protected override void OnEnable() => SetState(state);

    private void Light(Func<int, bool> isOn)
    {
        for (var i = 0; i < _lights.Count; i++)
            _lights[i].Active = isOn(i);
    }

    /// <summary>Waits for this number of seconds, and then until the player has the game in front.</summary>
    private IEnumerator Pause(double seconds)
    {
        yield return Wait.Seconds(seconds);
        yield return Wait.Until(() => Scene.IsWatched);
    }

    private IEnumerator Alternate()
    {
        for (var first = 0; ; first = 1 - first)
        {
            Light(i => i % 2 == first);
            yield return Pause(Speed);
        }
    }

    private IEnumerator Flash()
    {
        for (var isOn = true; ; isOn = !isOn)
        {
            Light(_ => isOn);
            yield return Pause(Speed);
        }
    }

    /// <summary>Lets this number of lit lights run around the edge, at equal distances.</summary>
    private IEnumerator Chase(int lit)
    {
        var count = _lights.Count;
        if (count == 0 || count < lit / 2)
            yield break;
        var places = Enumerable.Range(0, lit).Select(i => count * i / lit).ToArray();
        for (var step = 0; ; step = (step + 1) % count)
        {
            Light(i => places.Any(place => (place + step) % count == i));
            yield return Pause(Speed / count * MathF.PI);
        }
    }
}
