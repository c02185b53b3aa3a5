namespace Kestrune.Client.Core;

/// <summary>Runs named steps one after another, even when some fail. Most of them show a popup until it is closed.</summary>
public class BgCommandQueue
{
    private readonly EventSync _check;
    private bool _autoStart = true;
    private Promise? _startCommand;
    private IPromise? _currentCommand;
    private object _round = new();

    public BgCommandQueue()
    {
        _check = new EventSync(CheckIfDone);
    }

    public event Action? onQueueStarted;

    public event Action? onQueueComplete;

    public event Action? onQueueCancelled;

    public event Action<string>? onCommandWillStart;

    public event Action<string>? onCommandStarted;

    public event Action<string>? onCommandSuccess;

    public event Action<string>? onCommandComplete;

    public event Action<(string, Exception)>? onCommandRejected;

    public bool isEmpty => GetCurrentCommand() == null;

    public bool isRunning => !isEmpty && _startCommand?.State == PromiseState.Resolved;

    public bool IsCancelled => _currentCommand == null;

    /// <summary>The promise of the last step in the queue; null when no step is left.</summary>
    public IPromise? GetCurrentCommand() => _currentCommand?.State == PromiseState.Pending ? _currentCommand : null;

    public void AddCommand(string name, Action action) => AddCommandToQueue(name, () => Promises.ToPromise(action));

    /// <summary>Adds a step to the queue. The next step waits until the promise of this one is settled.</summary>
    public void AddCommand(string name, Func<IPromise> command) => AddCommandToQueue(name, command);

    /// <summary>Adds a step that shows a popup. The next step waits until the popup on the screen has closed.</summary>
    public void AddPopupCommand<T>(Func<T> popupFactory, PopupDisplayMode displayMode)
        where T : BgPopupBase => AddPopupCommand(() => Promises.ToPromise(popupFactory), displayMode);

    /// <summary>Adds a step that shows a popup. The next step doesn't wait for the popup to close.</summary>
    public void AddPopupCommand<T>(Func<T> popupFactory, Func<T, PopupDisplayMode> getDisplayMode)
        where T : BgPopupBase => AddPopupCommand(() => Promises.ToPromise(popupFactory), getDisplayMode);

    /// <param name="popupFactory">Makes the popup when its turn comes.</param>
    /// <param name="displayMode">When the popup is shown if another one is open.</param>
    /// <param name="name">The name of the step in the log; null for the popup's type.</param>
    public void AddPopupCommand<T>(Func<IPromise<T>> popupFactory, PopupDisplayMode displayMode, string? name = null)
        where T : BgPopupBase
    {
        name ??= typeof(T).Name;
        AddPopupCommand(name, popupFactory, _ => displayMode);
        AddCommandToQueue($"{name}_Break", WaitForPopup);
    }

    public void AddPopupCommand<T>(Func<IPromise<T>> popupFactory, Func<T, PopupDisplayMode> getDisplayMode)
        where T : BgPopupBase => AddPopupCommand(typeof(T).Name, popupFactory, getDisplayMode);

    private void AddPopupCommand<T>(
        string name,
        Func<IPromise<T>> popupFactory,
        Func<T, PopupDisplayMode> getDisplayMode
    )
        where T : BgPopupBase =>
        AddCommandToQueue(
            name,
            () => popupFactory().Then(popup => Bg.C.popups.DisplayPopup(popup, getDisplayMode(popup)))
        );

    /// <summary>Sets whether the first step starts as soon as it is added, instead of with <see cref="Start"/>.</summary>
    /// <returns>Whether the setting has changed.</returns>
    public bool SetAutoStart(bool value)
    {
        if (_autoStart == value)
            return false;
        _autoStart = value;
        if (value && !isEmpty && !isRunning)
            Start();
        return true;
    }

    /// <summary>Runs the steps that were added while <see cref="SetAutoStart"/> was off.</summary>
    public void Start()
    {
        if (_startCommand == null)
        {
            Bg.ReportError($"{nameof(BgCommandQueue)} Start Failed no start command");
        }
        else if (_startCommand.State != PromiseState.Pending)
        {
            Bg.ReportError(
                $"{nameof(BgCommandQueue)} Start Failed, start command already at state:{_startCommand.State}"
            );
        }
        else
        {
            onQueueStarted?.Invoke();
            _startCommand.Resolve();
        }
    }

    /// <summary>Drops the steps that haven't started. A step that is running goes on.</summary>
    public void ClearCommandQueue()
    {
        Bg.Report("ClearCommandQueue");
        var wasBusy = !isEmpty;
        _round = new object();
        _currentCommand = null;
        _startCommand = null;
        if (!wasBusy)
            return;
        Bg.Report("ClearCommandQueue With Running Process");
        onQueueCancelled?.Invoke();
    }

    private void AddCommandToQueue(string name, Func<IPromise> command)
    {
        var round = _round;
        if (GetCurrentCommand() is { } last)
        {
            Bg.Report($"AddCommand to existing queuqe:{name}");
            _currentCommand = last.ContinueWith(() => Begin(round, name, command));
            // A step that fails is reported on its own, and a dropped step is no error.
            _currentCommand.DoneQuietly();
            return;
        }
        Bg.Report($"New Queuqe:{name}");
        _startCommand = new Promise();
        _currentCommand = _startCommand.Then(() => Begin(round, name, command));
        if (_autoStart)
            Start();
    }

    private IPromise Begin(object round, string name, Func<IPromise> command)
    {
        if (round != _round)
        {
            Bg.ReportError($"{Scene.Current.Clock.Frame} I WAS CANCELLED");
            return Promise.Rejected(new CancelException("Cancelled"));
        }
        onCommandWillStart?.Invoke(name);
        var step = Promises
            .Try(command)
            .Then(() => onCommandSuccess?.Invoke(name))
            .Catch(error =>
            {
                onCommandRejected?.Invoke((name, error));
                Bg.ReportError($"{name} error:{error}");
            })
            .Finally(() =>
            {
                onCommandComplete?.Invoke(name);
                _check.Invoke();
            });
        onCommandStarted?.Invoke(name);
        return step;
    }

    private void CheckIfDone()
    {
        if (!isEmpty)
            return;
        Bg.Report("Queue Complete");
        onQueueComplete?.Invoke();
    }

    /// <summary>Resolves when the popup on the screen has closed, or at once without one.</summary>
    internal static IPromise WaitForPopup() =>
        Bg.C.popups.activePopup is { } popup ? Promises.ToPromise(popup, "onRemoved") : Promise.Resolved();
}
