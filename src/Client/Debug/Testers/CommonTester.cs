using System.Diagnostics;

namespace Kestrune.Client.Debug;

/// <summary>Cheats that measure the memory of views, and test subscriptions to events.</summary>
[CheatClass("Common")]
public static class CommonTester
{
    private const int Megabyte = 20;

    /// <summary>The memory of the program, in whole megabytes.</summary>
    public static long Mem()
    {
        using var process = Process.GetCurrentProcess();
        return process.WorkingSet64 >> Megabyte;
    }

    public static bool collecting => UnusedAssets.Current.Collect;

    /// <summary>Sets whether unused memory is collected when a view ends.</summary>
    [CheatMethod]
    public static void SetGC(bool value) => UnusedAssets.Current.Collect = value;

    [CheatMethod]
    public static void LogMemory() => Bg.Report($"{Mem()} MB, collecting:{collecting}");

    /// <summary>Makes a view, and logs the memory that it needs.</summary>
    [CheatMethod]
    public static void LoadCreate(string view)
    {
        DisplayStats(Mem());
        new SceneObjectRef(view).Instantiate();
    }

    /// <summary>Frees the images that haven't been drawn for long, and logs how much memory that brings.</summary>
    [CheatMethod]
    public static void Unload()
    {
        DisplayStats(Mem());
        BgViewBehaviour.Clean();
    }

    /// <summary>Logs which handlers two test events call while others are paused, and why two subscriptions fail.</summary>
    [CheatMethod]
    public static void TestListeners()
    {
        var (events, handlers) = (new Events(), new Listeners());
        Action listen = () => Log("");
        Action<string> onEvent = Log;
        handlers.Add(() => events.someEvent, value => events.someEvent = value, listen);
        handlers.Add(() => events.someStringEvent, value => events.someStringEvent = value, onEvent);
        Try(() => handlers.Add(events, nameof(Events.someEvent), () => Log("by name")));
        Try(() => handlers.Add(events, nameof(Events.someStringEvent), () => Log("by name")));
        Try(() => handlers.Add(events, "someEven", () => Log("by name")));
        Try(() => handlers.Add<string>(events, nameof(Events.someStringEvent), text => Log($"by name: {text}")));
        events.Raise("Foo");
        handlers.Disable(listen);
        events.Raise("Bar");
        handlers.Disable(onEvent);
        events.Raise("Nooo");
        handlers.Remove();
    }

    private static void DisplayStats(long before) =>
        FrameHooks.OnEnterFrame(2, () => Bg.Report($"{Mem() - before:+0;-0;0} MB"));

    private static void Log(string text) => Bg.Report($"{Scene.Current.Clock.Frame} invoked:{text}");

    private static void Try(Action add)
    {
        try
        {
            add();
        }
        catch (Exception error)
        {
            Bg.Report(error.Message);
        }
    }

    private sealed class Events
    {
        public Action? someEvent { get; set; }

        public Action<string>? someStringEvent { get; set; }

        public void Raise(string text)
        {
            someEvent?.Invoke();
            someStringEvent?.Invoke(text);
        }
    }
}
