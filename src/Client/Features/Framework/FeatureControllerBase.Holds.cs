namespace Kestrune.Client.Features.Framework;

/// <summary>Decides when the lounge accepts input: only while nothing holds it. See <see cref="LoungeHold"/>.</summary>
public abstract partial class FeatureControllerBase
{
    /// <summary>The seconds after which a failed request is repeated if the lounge can't go on without its answer.</summary>
    private const double RepeatAfter = 3;

    private readonly List<LoungeHold> _holds = [];
    private double _lastShown = double.NegativeInfinity;

    /// <summary>
    /// How many times <see cref="Hold(string, IPromise)"/> was called. Most calls come from something that the player has done in
    /// the lounge.
    /// </summary>
    private int _choices;

    /// <summary>
    /// The last request of <see cref="AskAfterError"/> or <see cref="HoldUntilAnswered"/>, whose answer brings the lounge up to date;
    /// null before the first one.
    /// </summary>
    private IPromise? _repair;

    /// <summary>Raised when the lounge accepts input again (true), or begins to wait for an answer or a show (false).</summary>
    public Signal<bool> onInteractableChange { get; } = new();

    public bool isInteractable => _holds.Count == 0;

    /// <summary>A text for developers: what holds the lounge, and for how many seconds.</summary>
    public string holders => string.Join(", ", _holds);

    /// <summary>
    /// Lets the lounge accept no input until the returned hold is disposed. The steps of a show begin with <c>using var show =
    /// Hold("a turn")</c>, so that whatever ends them frees the lounge.
    /// </summary>
    public LoungeHold Hold(string reason) => Begin(new(reason, End));

    /// <summary>
    /// Lets the lounge accept no input until a request has been answered and the answer handled, or has failed. A show of the
    /// answer needs a hold of its own.
    /// </summary>
    public void Hold(string reason, IPromise request)
    {
        _choices++;
        Await(reason, request);
    }

    /// <summary>
    /// Holds the lounge for a request that it can't go on without, such as the next tier behind a curtain. If the request
    /// fails, it is repeated until the player leaves.
    /// </summary>
    protected internal void HoldUntilAnswered(string reason, Func<IPromise> ask)
    {
        var (lounge, request) = (popup, ask());
        _repair = request;
        Await(reason, request);
        request.Done(() => { }, _ => Scene.Current.After(RepeatAfter, AskAgain));

        void AskAgain()
        {
            if (isLoungeOpen && popup == lounge)
                HoldUntilAnswered(reason, ask);
        }
    }

    /// <summary>
    /// Asks the server for the player's progress after an error in the open lounge, since what the lounge shows may be out of date.
    /// Does nothing while such a request is under way, and when this request itself fails.
    /// </summary>
    protected void AskAfterError(Func<IPromise> ask)
    {
        if (isLoungeOpen && _repair is not { State: PromiseState.Pending })
            _repair = ask();
    }

    /// <summary>
    /// Ends all holds, for example when the lounge was left, a request has failed, or the server has told the present state.
    /// </summary>
    protected internal void Free()
    {
        if (isInteractable)
            return;
        _holds.ForEach(NoteShow);
        _holds.Clear();
        onInteractableChange.Raise(true);
    }

    private void Await(string reason, IPromise request)
    {
        if (request.State == PromiseState.Pending)
            request.OnSettled(Begin(new(reason, End) { IsRequest = true }).Dispose);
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
