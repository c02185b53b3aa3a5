namespace Kestrune.Client.Features.Framework;

/// <summary>When the lounge accepts input: while nobody holds it.</summary>
public abstract partial class FeatureControllerBase
{
    /// <summary>Seconds after which something is asked again that the lounge can't go on without.</summary>
    private const double RepeatAfter = 3;

    private readonly List<LoungeHold> _holds = [];
    private double _lastShown = double.NegativeInfinity;

    /// <summary>The lounge accepts input again (true), or waits for an answer or a show (false).</summary>
    public Signal<bool> onInteractableChange { get; } = new();

    public bool isInteractable => _holds.Count == 0;

    /// <summary>Who holds the lounge, and since when, for developers.</summary>
    public string holders => string.Join(", ", _holds);

    /// <summary>
    /// The lounge accepts no input until this is disposed. The steps of a show begin with <c>using var show = Hold("a turn")</c>:
    /// whatever ends them frees it.
    /// </summary>
    public LoungeHold Hold(string reason) => Begin(new(reason, End));

    /// <summary>
    /// The same until a request is settled: its answer was handled, or there is none. Whoever shows the answer holds the lounge anew.
    /// </summary>
    public void Hold(string reason, IPromise request)
    {
        if (request.State == PromiseState.Pending)
            request.OnSettled(Begin(new(reason, End) { IsRequest = true }).Dispose);
    }

    /// <summary>
    /// The same for what the lounge can't go on without, such as the next tier behind a curtain: it is asked for until there is an
    /// answer, or the player leaves.
    /// </summary>
    protected internal void HoldUntilAnswered(string reason, Func<IPromise> ask)
    {
        var (lounge, request) = (popup, ask());
        Hold(reason, request);
        request.Done(() => { }, _ => Scene.Current.After(RepeatAfter, AskAgain));

        void AskAgain()
        {
            if (isLoungeOpen && popup == lounge)
                HoldUntilAnswered(reason, ask);
        }
    }

    /// <summary>Nobody holds the lounge any more: it was left, or the server has said how everything stands.</summary>
    protected internal void Free()
    {
        if (isInteractable)
            return;
        _holds.ForEach(NoteShow);
        _holds.Clear();
        onInteractableChange.Raise(true);
    }

    private LoungeHold Begin(LoungeHold hold)
    {
        _holds.Add(hold);
        if (_holds.Count == 1)
            onInteractableChange.Raise(false);
        return hold;
    }

    private void End(LoungeHold hold)
    {
        if (!_holds.Remove(hold))
            return;
        NoteShow(hold);
        if (isInteractable)
            onInteractableChange.Raise(true);
    }

    private void NoteShow(LoungeHold hold)
    {
        if (!hold.IsRequest)
            _lastShown = Scene.Current.Clock.RealTime;
    }
}
