using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// The whole of what is shown: a tree of nodes under <see cref="Root"/>, its time, and the frame that keeps it going.
/// Everything in it belongs to one thread; other threads hand work over through <see cref="Main"/>.
/// </summary>
public sealed partial class Scene : IDisposable
{
    /// <summary>Size of the window for which everything is designed, in units.</summary>
    public static readonly SKSize Reference = new(1280, 720);

    [ThreadStatic]
    private static Scene? _current;

    private readonly Dictionary<Type, SceneSystem> _systems = [];
    private readonly List<SceneSystem> _order = [];
    private readonly Dictionary<Type, object> _singles = [];
    private readonly List<Component> _updating = [];
    private readonly List<Component> _lateUpdating = [];
    private readonly List<Component> _starting = [];
    private readonly List<object> _dying = [];
    private readonly PriorityQueue<Alarm, (double, long)> _alarms = new();
    private long _alarmCount;
    private int _lifted;
    private bool _isDisposed;

    public Scene(TimeProvider? time = null)
    {
        Clock = new Clock(time ?? WakingTime.Machine);
        Main = new MainThread(error => Report(error, null));
        _wants = Wants;
        MakeCurrent();
        Routines = new Routines(this);
        Root = new Node("root");
        Root.Stretch();
        Root.EnterRoot(this);
    }

    /// <summary>The scene that this thread runs.</summary>
    public static Scene Current => _current ?? throw new InvalidOperationException("No scene runs on this thread.");

    public static Scene? CurrentOrNull => _current;

    /// <summary>Whatever goes wrong in somebody's callback arrives here, once; the frame goes on.</summary>
    public event Action<Problem>? Failed;

    /// <summary>The window was minimised or the machine slept (true), or is back (false).</summary>
    public event Action<bool>? Paused;

    public Node Root { get; }

    public Clock Clock { get; }

    public MainThread Main { get; }

    public Routines Routines { get; }

    public Layouts Layouts { get; } = new();

    public bool IsPaused { get; private set; }

    /// <summary>Size of the shown part of the scene in units: at least the reference size in one direction.</summary>
    public SKSize Size { get; private set; } = Reference;

    /// <summary>Size of the window in pixels.</summary>
    public SKSizeI Pixels { get; private set; } = new(1280, 720);

    /// <summary>Pixels that one unit covers.</summary>
    public float PixelsPerUnit { get; private set; } = 1;

    /// <summary>The scene's one system of this kind, made when it is first asked for.</summary>
    public T System<T>()
        where T : SceneSystem, new()
    {
        if (_systems.TryGetValue(typeof(T), out var known))
            return (T)known;
        var system = new T { Scene = this };
        _systems.Add(typeof(T), system);
        _order.Add(system);
        _order.Sort((a, b) => a.Phase.CompareTo(b.Phase));
        system.OnCreate();
        return system;
    }

    /// <summary>
    /// The one object of its kind in this scene, made when it is first asked for. Programs keep here what others keep in
    /// static fields, so that two of them can run side by side.
    /// </summary>
    public T Single<T>(Func<T> make)
        where T : class
    {
        if (_singles.TryGetValue(typeof(T), out var known))
            return (T)known;
        var made = make();
        // Making it may have asked for it already.
        return (T)(_singles.TryGetValue(typeof(T), out known) ? known : _singles[typeof(T)] = made);
    }

    public T? Single<T>()
        where T : class => (T?)_singles.GetValueOrDefault(typeof(T));

    /// <summary>Puts another object in that place, or empties it.</summary>
    public void SetSingle<T>(T? value)
        where T : class
    {
        if (value == null)
            _singles.Remove(typeof(T));
        else
            _singles[typeof(T)] = value;
    }

    /// <summary>Makes this the scene of the calling thread, for code that works on it between two frames.</summary>
    public void MakeCurrent()
    {
        _current = this;
        SynchronizationContext.SetSynchronizationContext(Main);
    }

    /// <summary>The window has another size: the reference rectangle always fits, and what is left becomes more room.</summary>
    public void Resize(SKSizeI pixels)
    {
        Pixels = pixels;
        var scale = Math.Max(0.01f, Math.Min(pixels.Width / Reference.Width, pixels.Height / Reference.Height));
        ImageStore.Shared.Fit(pixels);
        // Before the first frame none are its own.
        if (scale != PixelsPerUnit && Clock.Frame > 0)
            ForgetImagesOfBefore();
        PixelsPerUnit = scale;
        Size = new SKSize(pixels.Width / PixelsPerUnit, pixels.Height / PixelsPerUnit);
        Root.Displace();
        Root.Report(News.Place);
        Redraw();
    }

    /// <summary>Calls back after so many seconds of real time.</summary>
    public Alarm After(double seconds, Action callback)
    {
        var alarm = new Alarm(callback);
        _alarms.Enqueue(alarm, (Clock.RealTime + seconds, _alarmCount++));
        return alarm;
    }

    public void Pause(bool paused)
    {
        if (IsPaused == paused)
            return;
        IsPaused = paused;
        Clock.Rest();
        foreach (var component in Root.FindAll<Component>())
            if (component.IsLive)
                component.Pause(paused);
        foreach (var callback in Delegate.EnumerateInvocationList(Paused))
            Guard(() => callback(paused), callback.Target);
    }

    /// <summary>Runs somebody's callback so that its failure is reported and ends nothing else.</summary>
    public bool Guard(Action callback, object? owner) => Guard(static callback => callback(), callback, owner);

    /// <summary>The same for what every component does in every frame: nothing has to be made for the call.</summary>
    internal bool Guard(Action<Component> hook, Component component) => Guard(hook, component, component);

    private bool Guard<T>(Action<T> callback, T argument, object? owner)
    {
        try
        {
            callback(argument);
            return true;
        }
        catch (Exception error)
        {
            Report(error, owner);
            return false;
        }
    }

    public void Report(Exception error, object? owner)
    {
        var problem = new Problem(error, owner?.ToString() ?? "scene");
        if (Failed == null)
        {
            Console.Error.WriteLine(problem);
            return;
        }
        try
        {
            Failed(problem);
        }
        catch (Exception second)
        {
            Console.Error.WriteLine($"{problem}{Environment.NewLine}and its report failed: {second}");
        }
    }

    public void Dispose()
    {
        if (_isDisposed)
            return;
        _isDisposed = true;
        Root.End();
        foreach (var system in _order)
            Guard(system.Dispose, system);
        _backdrops.Dispose();
        if (_current == this)
            _current = null;
        // Nothing that is awaited from now on could come back to a thread without frames.
        if (Main.IsCurrent)
            SynchronizationContext.SetSynchronizationContext(null);
    }

    internal bool HasLifted => _lifted > 0;

    internal void CountLifted(int change) => _lifted += change;
}
