using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Everything that a window shows: a tree of nodes below <see cref="Root"/>, with its time and its frames. A scene belongs to one
/// thread; other threads pass work to it through <see cref="Main"/>.
/// </summary>
public sealed partial class Scene : IDisposable
{
    /// <summary>The size of the window for which everything is designed, in units.</summary>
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

    /// <summary>The scene that the calling thread runs.</summary>
    public static Scene Current => _current ?? throw new InvalidOperationException("No scene runs on this thread.");

    public static Scene? CurrentOrNull => _current;

    /// <summary>Raised for each error that is reported, such as one in a callback; the frame continues.</summary>
    public event Action<Problem>? Failed;

    /// <summary>
    /// Raised when the window was minimised (true) and when it is back (false). After the machine has slept, it is raised with
    /// true and then with false.
    /// </summary>
    public event Action<bool>? Paused;

    /// <summary>Raised when <see cref="IsWatched"/> has changed, with the new value.</summary>
    public event Action<bool>? Watched;

    /// <summary>Raised when <see cref="IsMinimised"/> has changed, with the new value.</summary>
    public event Action<bool>? Minimised;

    public Node Root { get; }

    public Clock Clock { get; }

    public MainThread Main { get; }

    public Routines Routines { get; }

    public Layouts Layouts { get; } = new();

    public bool IsPaused { get; private set; }

    /// <summary>Whether the scene is ending or has ended, so that no more frames come.</summary>
    public bool HasEnded => _isDisposed;

    /// <summary>
    /// The size of the visible part of the scene in units. It contains at least the <see cref="Reference"/> size.
    /// </summary>
    public SKSize Size { get; private set; } = Reference;

    /// <summary>The size of the window in pixels.</summary>
    public SKSizeI Pixels { get; private set; } = new(1280, 720);

    /// <summary>
    /// The part of the window, in pixels, that nothing covers. In full screen, the camera of a notebook may cut into the window.
    /// </summary>
    public SKRectI SafeArea { get; private set; } = new(0, 0, 1280, 720);

    /// <summary>The number of pixels that one unit of the scene covers.</summary>
    public float PixelsPerUnit { get; private set; } = 1;

    /// <summary>The scene's system of this type, created when it is first requested.</summary>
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
    /// The scene's only object of this type, created when it is first requested. It takes the place of a static field, so that
    /// several scenes can run side by side.
    /// </summary>
    public T Single<T>(Func<T> make)
        where T : class
    {
        if (_singles.TryGetValue(typeof(T), out var known))
            return (T)known;
        var made = make();
        // Creating the object may already have requested and stored it.
        return (T)(_singles.TryGetValue(typeof(T), out known) ? known : _singles[typeof(T)] = made);
    }

    public T? Single<T>()
        where T : class => (T?)_singles.GetValueOrDefault(typeof(T));

    /// <summary>Replaces the scene's only object of this type; null removes it.</summary>
    public void SetSingle<T>(T? value)
        where T : class
    {
        if (value == null)
            _singles.Remove(typeof(T));
        else
            _singles[typeof(T)] = value;
    }

    /// <summary>
    /// Makes this the current scene of the calling thread. Tasks that are awaited there then resume in the scene's frames.
    /// </summary>
    public void MakeCurrent()
    {
        _current = this;
        SynchronizationContext.SetSynchronizationContext(Main);
    }

    /// <summary>
    /// Adapts the scene to the size of the window: the reference size always fits, and the rest is additional room.
    /// </summary>
    /// <param name="pixels">The size of the window.</param>
    /// <param name="safeArea">The part of the window that nothing covers; null for all of it.</param>
    public void Resize(SKSizeI pixels, SKRectI? safeArea = null)
    {
        Pixels = pixels;
        SafeArea = safeArea ?? SKRectI.Create(pixels);
        var scale = Math.Max(0.01f, Math.Min(pixels.Width / Reference.Width, pixels.Height / Reference.Height));
        ImageStore.Shared.Fit(pixels);
        // Before the first frame, the scene has no images of its own.
        if (scale != PixelsPerUnit && Clock.Frame > 0)
            ForgetImagesOfBefore();
        PixelsPerUnit = scale;
        Size = new SKSize(pixels.Width / PixelsPerUnit, pixels.Height / PixelsPerUnit);
        Root.Displace();
        Root.Report(News.Place);
        Redraw();
    }

    /// <summary>Calls back after this many seconds of real time.</summary>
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
        Clock.EndWork();
        foreach (var component in Root.FindAll<Component>())
            if (component.IsLive)
                component.Pause(paused);
        Tell(Paused, paused);
    }

    private void Tell(Action<bool>? listeners, bool value)
    {
        foreach (var callback in Delegate.EnumerateInvocationList(listeners))
            Guard(() => callback(value), callback.Target);
    }

    /// <summary>Runs a callback; false when it has thrown an error, which is then reported and affects nothing else.</summary>
    public bool Guard(Action callback, object? owner) => Guard(static callback => callback(), callback, owner);

    /// <summary>
    /// Runs a method of a component; false when it has thrown an error, which is then reported and affects nothing else. With a
    /// static lambda nothing is allocated, which matters for methods that run in every frame.
    /// </summary>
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
        // Code that awaits something from now on would otherwise never continue, since no more frames run.
        if (Main.IsCurrent)
            SynchronizationContext.SetSynchronizationContext(null);
    }

    internal bool HasLifted => _lifted > 0;

    internal void CountLifted(int change) => _lifted += change;
}
