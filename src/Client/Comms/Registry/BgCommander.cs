namespace Kestrune.Client.Comms;

/// <summary>
/// Passes each message of the server to its command. All but a few wait in one queue and run one after another. A command that
/// starts something long can lock the queue; the others wait until the queue is unlocked again.
/// </summary>
public class BgCommander : CommandsManager, ICommsGameAdapter
{
    private const double None = -1;

    private readonly Dictionary<string, CommandInfo> _commandInfo = [];
    private readonly List<MMessage> _commandQueue = [];
    private double _lastProcessTime = None;
    private MMessage? _lastProcessMsg;
    private bool _COMMAND_IN_PROCESS;
    private bool _isRunning;

    public BgCommander()
    {
        foreach (var entry in CommandTable.All)
            Create(CommandTable.Make(entry), entry.Code, entry.IsImmediate, entry.LockTimeout, entry.IsSilent);
        Scene.Current.Paused += OnPaused;
    }

    /// <summary>Raised when the queue was locked or unlocked.</summary>
    public event Action? onCommandInProcess;

    public event Action<MMessage>? onCommandExecuted;

    /// <summary>The messages that wait until their commands can run.</summary>
    public List<MMessage> commandQueue => _commandQueue;

    public bool isLocked => _COMMAND_IN_PROCESS;

    private static float DefaultTimeout => Bg.initParams.connection.CommandLockDefaultTimeout;

    public T Create<T>(string code = "", bool executeImmedidately = false, float? timeout = null, bool silent = false)
        where T : Command, new() => Create(new T(), code, executeImmedidately, timeout, silent);

    /// <param name="command">The command that handles messages with the code.</param>
    /// <param name="code">The code; empty for the command's own.</param>
    /// <param name="executeImmedidately">Whether the command runs on arrival, even if others wait or the queue is locked.</param>
    /// <param name="timeout">The seconds for which the command may lock the queue; null for the usual time.</param>
    /// <param name="silent">Whether the command's messages are left out of the log.</param>
    public T Create<T>(
        T command,
        string code = "",
        bool executeImmedidately = false,
        float? timeout = null,
        bool silent = false
    )
        where T : Command
    {
        if (code == "")
            code = command.Code;
        if (m_commands.ContainsKey(code))
            throw new ArgumentException($"code:{code} Already exists");
        m_commands.Add(code, command);
        _commandInfo[code] = new CommandInfo(code, timeout ?? DefaultTimeout, executeImmedidately, silent);
        return command;
    }

    /// <summary>Registers a command for its code, also in place of a <see cref="QuietCommand"/>.</summary>
    /// <exception cref="ArgumentException">The code has another command already.</exception>
    public void Answer(Command command)
    {
        if (m_commands.GetValueOrDefault(command.Code) is { } known and not QuietCommand)
            throw new ArgumentException($"code:{command.Code} is answered by {known.GetType().Name}");
        m_commands[command.Code] = command;
    }

    public override void ExecuteCommand(MMessage message)
    {
        if (!m_commands.ContainsKey(message.Code))
            throw new InvalidOperationException($"Unknown command for Code: {message.Code}");
        if (!IsSilentCommand(message.Code))
            Bg.Report($"RCVD {GetCommandName(message.Code)}: {WireLog.Received(message)}");
        UnlockWhenOverdue(message.Code);
        if (GetCommandInfo(message.Code).executeImmedidately)
        {
            Excecute(message);
            return;
        }
        _commandQueue.Add(message);
        Fifo();
    }

    public void Lock() => SetLock(true);

    public void Unlock() => SetLock(false);

    /// <summary>Drops the messages that wait. The queue stays locked if it was.</summary>
    public void Reset()
    {
        Bg.Report("Command Reset");
        _commandQueue.Clear();
        ResetLastProcessTime();
    }

    public void ResetLastProcessTime() => _lastProcessTime = None;

    public double GetNow() => Scene.Current.Clock.RealTime;

    public bool IsSilentCommand(string code) => GetCommandInfo(code).silent;

    public CommandInfo GetCommandInfo(string code) =>
        _commandInfo.TryGetValue(code, out var info)
            ? info
            : _commandInfo[code] = new CommandInfo(code, DefaultTimeout);

    public Command GetCommand(string code) => m_commands[code];

    /// <summary>The name of a command for the log.</summary>
    public string GetCommandName(string code) =>
        GetCommand(code) is QuietCommand quiet ? quiet.Name : GetCommand(code).GetType().Name;

    public float GetCommandTimeoutDuration(string code) => GetCommandInfo(code).timeoutDuration;

    /// <summary>Calls back once, after the next message of this code was handled.</summary>
    /// <param name="code">The code of the message, two characters.</param>
    /// <param name="callback">Called with the message.</param>
    /// <param name="failed">Called instead when the command fails. If null, the callback waits for the next message.</param>
    public void OnNextExecution(string code, Action<MMessage> callback, Action<Exception>? failed = null) =>
        GetCommandInfo(code).onExecuted.Add(new(callback, failed));

    /// <summary>Whether a caller wants to know when a request fails.</summary>
    public bool IsAwaited(string code) =>
        _commandInfo.TryGetValue(code, out var info) && info.onExecuted.Exists(one => one.Failed != null);

    /// <summary>Tells the callers who wait for an answer that the request has failed.</summary>
    public void Fail(string code, Exception error)
    {
        if (IsAwaited(code))
            TellFailure(code, error);
    }

    public void SetCommandSendTime(string code, double time) => GetCommandInfo(code).lastSentTime = time;

    public double GetCommandSendTime(string code) => GetCommandInfo(code).lastSentTime;

    /// <summary>The code of a class of commands, whether it is registered or not.</summary>
    public static string ResolveCode<T>()
        where T : Command, new() => new T().Code;

    /// <summary>The code that a class of commands is registered for.</summary>
    public string GetCode<T>()
        where T : Command
    {
        var matches = m_commands.Where(pair => pair.Value.GetType() == typeof(T)).Select(pair => pair.Key).ToArray();
        return matches switch
        {
            [var code] => code,
            [] => throw new InvalidOperationException($"no command registered of type:{typeof(T).Name}"),
            _ => throw new InvalidOperationException(
                $"multiple commands registered of type:{typeof(T).Name}. cant resolve code by command type as its not "
                    + $"unique. use string code instead. matches:\n{string.Join(";", matches)}"
            ),
        };
    }

    /// <summary>Does nothing, since features register their commands with <see cref="Answer"/>.</summary>
    void ICommsGameAdapter.RegisterCommand(string code, ExecuteDelegate executeDelegate, QueueTypes queueType) { }

    void ICommsGameAdapter.SendMessage(MMessage message) => Bg.C.comms.Send(message);

    void ICommsGameAdapter.LockCommandQueue(QueueTypes queueType) => Lock();

    void ICommsGameAdapter.UnlockCommandQueue(QueueTypes queueType) => Unlock();

    void ICommsGameAdapter.OnCommsError(string command) => QuillmarLogger.Error($"Command error: {command}");

    private void SetLock(bool value)
    {
        _COMMAND_IN_PROCESS = value;
        onCommandInProcess.SafeInvoke();
        if (!value)
            ResetLastProcessTime();
        Fifo();
    }

    /// <summary>
    /// Goes on with the waiting messages when the game comes back from the background. The time of a lock starts anew, since its
    /// command may have stood still.
    /// </summary>
    private void OnPaused(bool isPaused)
    {
        if (!isPaused && _lastProcessTime >= 0)
            _lastProcessTime = GetNow();
        Fifo();
    }

    /// <summary>Unlocks the queue when a command has held it for too long.</summary>
    private void UnlockWhenOverdue(string arrived)
    {
        if (!isLocked || _lastProcessTime < 0 || _lastProcessMsg == null)
            return;
        var (now, timeout) = (GetNow(), GetCommandTimeoutDuration(_lastProcessMsg.Code));
        var held = now - _lastProcessTime;
        if (held <= timeout)
            return;
        Bg.ReportError(
            $"Last msg == {WireLog.Received(_lastProcessMsg)} lastProcessTime:{_lastProcessTime} now:{now}"
                + $" deltaTime: {held} commandTimeout:{timeout} RCVD Msg == {arrived}"
        );
        Unlock();
    }

    /// <summary>
    /// Runs the messages that wait, until one locks the queue. If a command unlocks the queue itself, the next one still waits
    /// until this command is finished.
    /// </summary>
    private void Fifo()
    {
        if (_isRunning)
            return;
        _isRunning = true;
        try
        {
            while (!isLocked && _commandQueue.Count > 0 && Bg.isActive)
            {
                var message = _commandQueue[0];
                _commandQueue.RemoveAt(0);
                _lastProcessTime = GetNow();
                _lastProcessMsg = message;
                var succeeded = Excecute(message);
                _COMMAND_IN_PROCESS &= succeeded;
                if (!isLocked)
                    ResetLastProcessTime();
            }
        }
        finally
        {
            _isRunning = false;
        }
    }

    /// <returns>False when the command has failed, which was reported.</returns>
    private bool Excecute(MMessage message)
    {
        if (!IsSilentCommand(message.Code))
            Bg.Report($"EXEC : {WireLog.Received(message)}");
        try
        {
            m_commands[message.Code].Execute(message);
        }
        catch (Exception error)
        {
            Bg.ReportError($"{GetCommandName(message.Code)} failed with {WireLog.Received(message)}: {error}");
            TellFailure(message.Code, error);
            return false;
        }
        var info = GetCommandInfo(message.Code);
        var waiting = info.onExecuted;
        info.onExecuted = [];
        foreach (var one in waiting)
            ActionUtilities.SafeInvoke(one.Executed, message);
        onCommandExecuted.SafeInvoke(message);
        return true;
    }

    private void TellFailure(string code, Exception error)
    {
        var info = GetCommandInfo(code);
        var told = info.onExecuted.Where(one => one.Failed != null).ToArray();
        info.onExecuted = [.. info.onExecuted.Except(told)];
        foreach (var one in told)
            one.Failed.SafeInvoke(error);
    }
}
