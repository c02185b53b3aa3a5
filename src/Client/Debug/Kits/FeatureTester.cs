using System.Reflection;

namespace Kestrune.Client.Debug;

/// <summary>
/// Base of a feature's tester: a class whose marked methods open its screens and change the player's state. There is one
/// of a kind, made when it is first asked for.
/// </summary>
public abstract class FeatureTester<T> : Component
    where T : FeatureTester<T>, new()
{
    /// <summary>Seconds until the feature asks how things stand after a cheat.</summary>
    protected const float Refresh = 0.5f;

    /// <summary>The server's, while somebody else answers.</summary>
    private object? _originalComms;

    public static T instance =>
        Testing.testingParent.Find<T>(includeInactive: true) ?? new Node(ObjectName, Testing.testingParent).Add<T>();

    private static string ObjectName =>
        typeof(T).GetCustomAttribute<CheatClassAttribute>()?._folderName is { Length: > 0 } name
            ? name
            : typeof(T).Name;

    /// <summary>The comms that the feature gets next: those that answer without a server, or the server's again.</summary>
    protected TComms Switch<TComms>(TComms present, Func<TComms> mock)
        where TComms : class
    {
        var next = _originalComms as TComms ?? mock();
        _originalComms = _originalComms == null ? present : null;
        Bg.Report($"{typeof(T).Name} switched to {(_originalComms == null ? "server" : "mock")} data");
        return next;
    }

    /// <summary>Sends a cheat, and lets the feature see what it did.</summary>
    /// <param name="cheat">From the feature's <see cref="FeatureDebugCommand"/>.</param>
    /// <param name="refresh">Asks for plan or progress.</param>
    protected static void Cheat(MMessage cheat, Action? refresh = null)
    {
        if (Bg.C.comms.Send(cheat) && refresh != null)
            Timer.Delay(Refresh, refresh);
    }

    /// <summary>The same for a cheat that the feature's comms know.</summary>
    protected static void Cheat(Action cheat, Action refresh)
    {
        cheat();
        Timer.Delay(Refresh, refresh);
    }
}

/// <summary>A tester whose feature can be played without a server.</summary>
/// <typeparam name="T">The tester.</typeparam>
/// <typeparam name="TComms">What answers in the server's place.</typeparam>
public abstract class FeatureTester<T, TComms> : FeatureTester<T>
    where T : FeatureTester<T, TComms>, new()
    where TComms : MockComms, new()
{
    private MockComms? _mock;

    public bool useMockData => _mock != null;

    /// <summary>Lets the feature's requests be answered here, or by the server again.</summary>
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

    /// <summary>Asks for the plan anew.</summary>
    protected abstract void OnMockDataValueChanged();
}
