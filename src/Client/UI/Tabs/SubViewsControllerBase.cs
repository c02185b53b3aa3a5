namespace Kestrune.Client.UI;

/// <summary>Shows one of several views and hides the others. Each can have a button that shows it.</summary>
public class SubViewsControllerBase<TViewStateModelBase, TStateId>(IEnumerable<TViewStateModelBase> states)
    : ISubViewsController<TStateId>
    where TViewStateModelBase : StateViewModelBase<TStateId>
    where TStateId : struct
{
    private readonly List<TViewStateModelBase> _states = [.. states];
    private readonly Listeners _listeners = new();

    public TViewStateModelBase? currentState { get; private set; }

    public virtual TStateId current => currentState!.id;

    /// <summary>Called to show (true) or hide (false) a view; null if the controller does so itself.</summary>
    public Action<TViewStateModelBase, bool>? stateViewChangeHandler { get; set; }

    /// <summary>Called with the id of the view that is shown now, and that of the previous one, if there was any.</summary>
    public Action<(TStateId current, TStateId? previous)>? onStateChange { get; set; }

    public static bool Match(TStateId a, TStateId b) => EqualityComparer<TStateId>.Default.Equals(a, b);

    public void Init()
    {
        foreach (var state in _states)
        {
            state.controller = this;
            ApplyStateModelState(state, false);
        }
    }

    public void RegisterStateButtons()
    {
        RemoveAllListeners();
        foreach (var state in _states)
            if (state is { button: { } button, enabled: true })
                _listeners.Add(button.OnClick, () => SetCurrent(state.id));
    }

    public void RemoveAllListeners() => _listeners.Remove();

    /// <returns>Whether the view that is shown has changed.</returns>
    public virtual bool SetCurrent(TStateId id) => SetCurrentState(GetState(id));

    public bool SetCurrentState(TViewStateModelBase? value)
    {
        if (_states.Count == 0 || value == null)
            return false;
        if (!_states.Contains(value))
            throw new ArgumentException($"value:{value} is not a part of:{string.Join(',', _states)}");
        if (value == currentState)
            return false;
        var previous = currentState;
        if (previous != null)
            ApplyStateModelState(previous, false);
        currentState = value;
        ApplyStateModelState(value, true);
        OnStateChange(value.id, previous?.id);
        return true;
    }

    public List<TViewStateModelBase> GetStates() => [.. _states];

    public TViewStateModelBase? GetState(TStateId id) => _states.Find(state => Match(state.id, id));

    public TViewStateModelBase? GetState(Node content) => _states.Find(state => state.view == content);

    public Node? GetStateView(TStateId id) => GetState(id)?.view;

    public T? GetStateView<T>(TStateId id)
        where T : class => GetStateView(id)?.Find<T>(includeInactive: true);

    public Button? GetStateButton(TStateId id) => GetState(id)?.button;

    public TextField? GetStateLabel(TStateId id) => GetStateButton(id)?.Node.Find<TextField>(includeInactive: true);

    protected virtual void ApplyStateModelState(TViewStateModelBase state, bool value)
    {
        SetButtonState(state, value);
        SetViewState(state, value);
    }

    /// <summary>
    /// Blocks clicks on a view's button when the view is shown (true), and allows them when it is hidden (false).
    /// </summary>
    protected virtual void SetButtonState(TViewStateModelBase state, bool value)
    {
        if (state.button != null)
            state.button.Node.Hittable = !value;
    }

    protected virtual void SetViewState(TViewStateModelBase state, bool value)
    {
        if (stateViewChangeHandler != null)
            stateViewChangeHandler(state, value);
        else if (state.view != null)
            state.view.Active = value;
    }

    protected virtual void OnStateChange(TStateId current, TStateId? previous) =>
        onStateChange.SafeInvoke((current, previous));
}
