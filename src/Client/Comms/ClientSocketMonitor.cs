using System.Collections;

namespace Kestrune.Client.Comms;

/// <summary>
/// Asks the server whether it is still there, once a second as long as it answers. Any message counts as an answer. When none
/// comes for too long, the connection counts as lost.
/// </summary>
public class ClientSocketMonitor
{
    private const double Interval = 1;

    private readonly ClientSocket _client;
    private readonly MMessage _echo = BgMessages.CreateEcho("");
    private Routine? _watch;
    private double _sent_time;
    private ConnectionSpeed _connectionSpeed;

    public ClientSocketMonitor(ClientSocket client, CommsController comms)
    {
        _client = client;
        comms.onConnected += Start;
        comms.onBeginDisconnect += Stop;
        Scene.Current.Paused += paused =>
        {
            if (paused)
                Stop();
            else if (client.IsConnected())
                Start();
        };
    }

    /// <summary>Whether the server answers quickly enough.</summary>
    public enum ConnectionSpeed
    {
        Normal = 0,
        Slow = 1,
    }

    public event Action<ConnectionSpeed>? onConnectionSpeedChange;

    public event Action? onNoResponse;

    /// <summary>Raised when the client has asked the server whether it is still there, with the real time in seconds.</summary>
    public event Action<double>? onPing;

    public event Action? onTick;

    public float slowConnectionTimeout { get; set; } = 3;

    public float noResponseTimeout { get; set; } = 20;

    /// <summary>The seconds for which the last ping has waited for an answer; 0 when the server has answered.</summary>
    public double responseLatency => _sent_time == 0 ? 0 : Time - _sent_time;

    public bool isRunning => _watch is { IsDone: false };

    private static double Time => Scene.Current.Clock.RealTime;

    /// <summary>
    /// The seconds until the next check. Checks run when the clock's second changes, as countdowns do, so that a quiet scene
    /// wakes up only once a second.
    /// </summary>
    private static double UntilNextCheck
    {
        get
        {
            var passed = Now.Utc.Ticks % TimeSpan.TicksPerSecond / (double)TimeSpan.TicksPerSecond;
            return passed > Interval / 2 ? 2 * Interval - passed : Interval - passed;
        }
    }

    public void Start()
    {
        Stop();
        _client.onReceive += OnAnswer;
        SetSpeed(ConnectionSpeed.Normal);
        _watch = FrameHooks.StartRoutine(Watch());
        Bg.Report($"Monitor Start. sent_time:{_sent_time} isRunning:{isRunning}");
    }

    public void Stop()
    {
        if (isRunning)
        {
            _watch!.Stop();
            SetSpeed(ConnectionSpeed.Slow);
            Bg.Report($"Monitor Stop. sent_time:{_sent_time} isRunning:{isRunning}");
        }
        _watch = null;
        _client.onReceive -= OnAnswer;
        _sent_time = 0;
    }

    private IEnumerator Watch()
    {
        while (Check())
        {
            onTick.SafeInvoke();
            yield return Wait.RealSeconds(UntilNextCheck);
        }
        Stop();
        onNoResponse.SafeInvoke();
    }

    /// <returns>False when the server has been silent for too long.</returns>
    private bool Check()
    {
        if (_sent_time == 0)
        {
            _sent_time = Time;
            _client.Send(_echo);
            onPing.SafeInvoke(_sent_time);
            return true;
        }
        if (responseLatency >= noResponseTimeout)
        {
            Bg.ReportError(
                $"SocketMonitor onNoResponse. dt:{responseLatency} _sent_time:{_sent_time}"
                    + $" realtimeSinceStartup:{Time} noResponseTimeout:{noResponseTimeout}"
            );
            return false;
        }
        SetSpeed(responseLatency >= slowConnectionTimeout ? ConnectionSpeed.Slow : ConnectionSpeed.Normal);
        return true;
    }

    private void OnAnswer(MMessage message)
    {
        // The server adds its time to what it was sent.
        if (message.Code == _echo.Code && _sent_time != 0)
            ServerTime.Follow(message.TryGetString(_echo.Count), responseLatency);
        if (responseLatency < slowConnectionTimeout)
            SetSpeed(ConnectionSpeed.Normal);
        _sent_time = 0;
    }

    private void SetSpeed(ConnectionSpeed speed)
    {
        if (_connectionSpeed == speed)
            return;
        _connectionSpeed = speed;
        onConnectionSpeedChange.SafeInvoke(speed);
    }
}
