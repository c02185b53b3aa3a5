using System.Xml.Linq;

namespace Kestrune.Stage;

/// <summary>
/// Plays the animation states of a view by name, one on each layer. An unknown state is reported once and counts as played, so
/// that nobody waits for it.
/// </summary>
public sealed class Animator : Component
{
    private readonly SortedList<int, AnimationLayer> _layers = [];
    private readonly Dictionary<string, double> _parameters = [];
    private readonly HashSet<string> _changed = [];
    private readonly Dictionary<string, Action<string>> _callbacks = [];

    public AnimationStates States { get; set; } = new([]);

    public double Speed { get; set; } = 1;

    /// <summary>
    /// Whether the animator goes on where it was when its node is hidden and shown again, instead of beginning anew.
    /// </summary>
    public bool KeepsState { get; set; }

    protected internal override bool Idle =>
        _changed.Count == 0 && (Speed == 0 || _layers.Values.All(l => !l.IsMoving));

    protected internal override bool IsEndless =>
        _changed.Count == 0 && _layers.Values.All(l => !l.IsMoving || l.IsEndless);

    public bool Has(string state, int? layer = null) => States.Find(state, layer) != null;

    public AnimationLayer Layer(int number = 0)
    {
        if (!_layers.TryGetValue(number, out var layer))
            _layers.Add(number, layer = new AnimationLayer(this));
        return layer;
    }

    /// <summary>Begins a state and shows it at once.</summary>
    /// <param name="layer">The layer on which to look for the state; null for all layers.</param>
    /// <param name="from">The share of the state to skip.</param>
    public void Play(string state, int? layer = null, double from = 0)
    {
        if (States.Find(state, layer) is { } found)
            Layer(found.Layer).Play(found, from);
        else
            States.Report(this, new KeyNotFoundException($"'{Node.Name}' has no animation state '{state}'."));
    }

    /// <summary>
    /// Begins a state. The task completes when the state has been played once or was left. On a hidden node that isn't put
    /// aside, the state jumps to its end.
    /// </summary>
    public Task PlayOnce(string state)
    {
        Play(state);
        if (States.Find(state) is not { } found || Layer(found.Layer).State != found)
            return Task.CompletedTask;
        if (!IsLive && !IsPutAside)
            Layer(found.Layer).Finish();
        return Layer(found.Layer).Played;
    }

    /// <summary>Sets a parameter on which states and transitions may depend.</summary>
    public void Set(string parameter, double value)
    {
        if (Get(parameter) == value)
            return;
        _parameters[parameter] = value;
        _changed.Add(parameter);
    }

    public void Set(string parameter, bool value) => Set(parameter, value ? 1 : 0);

    public double Get(string parameter) => _parameters.GetValueOrDefault(parameter);

    /// <summary>Registers a callback for each <c>&lt;call&gt;</c> of this name in a state.</summary>
    public void On(string name, Action callback) => On(name, _ => callback());

    /// <summary>
    /// Registers a callback for each <c>&lt;call&gt;</c> of this name, which receives the text of its <c>with</c> attribute.
    /// </summary>
    public void On(string name, Action<string> callback) =>
        _callbacks[name] = _callbacks.TryGetValue(name, out var others) ? others + callback : callback;

    protected override void OnEnable()
    {
        foreach (var state in States.All)
            if (Layer(state.Layer).State == null && (state.IsStart || Holds(state.When)))
                Layer(state.Layer).Play(state, 0);
        Follow();
    }

    protected override void OnUpdate()
    {
        for (var i = 0; i < _layers.Count; i++)
            _layers.Values[i].Step(Scene.Clock, Speed);
        Follow();
    }

    protected override void OnDisable()
    {
        if (!KeepsState && !IsPutAside)
            LeaveAll();
    }

    protected override void OnDestroy() => LeaveAll();

    internal Node Find(string? name) =>
        name == null
            ? Node
            : new ViewBinder.Breadth(Node).Find(name)
                ?? throw new FormatException($"'{Node.Name}' has no node '{name}'");

    internal void Call(string name, string with)
    {
        if (_callbacks.TryGetValue(name, out var callback))
            callback(with);
    }

    /// <summary>Runs one action of a state. If it fails, the error is reported and the rest of the state still plays.</summary>
    internal void Try(XElement? source, Action act)
    {
        try
        {
            act();
        }
        catch (FormatException error) when (source != null)
        {
            States.Report(this, Markup.Error(source, error.Message, error));
        }
        catch (Exception error)
        {
            Scene.Current.Report(error, this);
        }
    }

    /// <summary>Begins the states to which a changed parameter or a transition leads.</summary>
    private void Follow()
    {
        if (_changed.Count > 0)
        {
            foreach (var state in States.All)
                if (state.When is { } when && _changed.Contains(when.Parameter) && Holds(when))
                    Enter(state, when);
            _changed.Clear();
        }
        for (var i = 0; i < _layers.Count; i++)
        {
            var layer = _layers.Values[i];
            foreach (var passage in layer.State?.Passages ?? [])
                if (passage.When == null ? layer.Time >= 1 : Holds(passage.When))
                {
                    if (States.Find(passage.To, _layers.Keys[i]) is { } next)
                        Enter(next, passage.When);
                    break;
                }
        }
    }

    private void Enter(AnimationState state, Condition? when)
    {
        if (Layer(state.Layer).State != state || when == null)
            Layer(state.Layer).Play(state, 0);
    }

    private void LeaveAll()
    {
        for (var i = 0; i < _layers.Count; i++)
            _layers.Values[i].Leave();
    }

    private bool Holds(Condition? when) => when != null && when.Holds(Get(when.Parameter));
}
