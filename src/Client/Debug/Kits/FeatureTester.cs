using System.Reflection;

namespace Kestrune.Client.Debug;

/// <summary>
/// The base of a tester: a class with cheats, mostly to open a feature's screens and change the player's state there. There is
/// one instance, which is made when it is first needed.
/// </summary>
public abstract class FeatureTester<T> : Component
    where T : FeatureTester<T>, new()
{
    /// <summary>The seconds after a cheat until the feature asks the server for its state.</summary>
    protected const float Refresh = 0.5f;

    /// <summary>The feature's connection to the server while a mock has replaced it; otherwise null.</summary>
    private object? _originalComms;

    public static T instance =>
        Testing.testingParent.Find<T>(includeInactive: true) ?? new Node(ObjectName, Testing.testingParent).Add<T>();

    private static string ObjectName =>
        typeof(T).GetCustomAttribute<CheatClassAttribute>()?._folderName is { Length: > 0 } name
            ? name
            : typeof(T).Name;

    /// <summary>Switches between a mock and the server, and returns the one that answers from now on.</summary>
    protected TComms Switch<TComms>(TComms present, Func<TComms> mock)
        where TComms : class
    {
        var next = _originalComms as TComms ?? mock();
        _originalComms = _originalComms == null ? present : null;
        Bg.Report($"{typeof(T).Name} switched to {(_originalComms == null ? "server" : "mock")} data");
        return next;
    }

    /// <summary>Sends a cheat to the server, and lets the feature ask for its new state.</summary>
    /// <param name="cheat">The message of the cheat, from the feature's <see cref="FeatureDebugCommand"/>.</param>
    /// <param name="refresh">Asks for the feature's new state.</param>
    protected static void Cheat(MMessage cheat, Action? refresh = null)
    {
        if (Bg.C.comms.Send(cheat) && refresh != null)
            Timer.Delay(Refresh, refresh);
    }

    /// <summary>Runs a cheat, and lets the feature ask for its new state soon afterwards.</summary>
    protected static void Cheat(Action cheat, Action refresh)
    {
        cheat();
        Timer.Delay(Refresh, refresh);
    }
}

/// <summary>The base of a tester whose feature can be played without a server.</summary>
/// <typeparam name="T">The class of the tester itself.</typeparam>
/// <typeparam name="TComms">The mock that answers in the server's place.</typeparam>
public abstract class FeatureTester<T, TComms> : FeatureTester<T>
    where T : FeatureTester<T, TComms>, new()
    where TComms : MockComms, new()
{
    private MockComms? _mock;

    public bool useMockData => _mock != null;

    /// <summary>Lets a mock answer the feature's requests or, if one does so already, the server again.</summary>
    [CheatMethod]
    public void ToggleMockData()
    {
        if (_mock == null)
            Bg.C.comms.mocks.Add(_mock = new TComms());
        else
        {
            Bg.C.comms.mocks.Remove(_mock);
            _mock = null;
        }
        Bg.Report($"{typeof(T).Name} switched to {(useMockData ? "mock" : "server")} data");
        OnMockDataValueChanged();
    }

    /// <summary>Called when the mock has been switched on or off, to ask for the feature's plan again.</summary>
    protected abstract void OnMockDataValueChanged();
}
