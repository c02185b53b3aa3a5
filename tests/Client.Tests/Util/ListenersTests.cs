/*
 * Checks a Listeners bag and a CallbackMap by counting calls and recording arguments. Count is
 * attached to a Signal, to a named event and to a delegate field reached by getter and setter;
 * Fire then triggers all three and returns how many calls arrived. The nested Source supplies the
 * events and the field, and the facts compare that number after each change to the bag. The keyed
 * callbacks use a map of their own.
 */
namespace Kestrune.Client.Tests;

/// <summary>Subscriptions that are paused, resumed and ended together.</summary>
public sealed class ListenersTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly Listeners _bag = new();
    private readonly Source _source = new();
    private readonly Signal _click = new();
    private int _calls;

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Subscriptions_rest_return_and_end_together()
    {
        _bag.Add(_click, Count);
        _bag.Add(_source, nameof(Source.onPlain), Count);
        _bag.Add(() => _source.held, v => _source.held = v, Count);
        Assert.Equal(3, Fire());
        _bag.Disable();
        Assert.Equal(0, Fire());
        _bag.Enable();
        // A second Enable subscribes the three handlers again, so one Fire counts 3 × 2 = 6.
        _bag.Enable();
        Assert.Equal(6, Fire());
        _bag.Disable();
        _bag.Remove(_click);
        Assert.Equal(2, _bag.listenerCount);
        _bag.Remove();
        Assert.Equal((0, 0), (Fire(), _bag.listenerCount));
    }

    [Fact]
    public void A_call_for_once_can_be_enabled_again()
    {
        _bag.AddOnce(_click, Count);
        _bag.AddOnce(_source, nameof(Source.onPlain), Count);
        _bag.AddOnce(() => _source.held, v => _source.held = v, Count);
        Assert.Equal(3, Fire());
        Assert.Equal(0, Fire());
        // A handler that has had its one call stays in the bag at rest, which is why Enable can
        // find it by its callback and arm it for one more.
        Assert.True(_bag.Contains(Count));
        _bag.Enable(Count);
        Assert.Equal(3, Fire());
        Assert.Equal(0, Fire());
    }

    [Fact]
    public void Events_are_found_by_name_with_any_arguments()
    {
        var heard = new List<object>();
        _bag.Add<int>(_source, nameof(Source.onNumber), n => heard.Add(n));
        _bag.Add(_source, nameof(Source.onPair), (int a, string b) => heard.Add(b + a));
        _source.Tell();
        Assert.Equal([5, "x5"], heard);

        // A refused Add leaves nothing behind: after both failures the count is still the two from
        // above.
        var wrongKind = Assert.Throws<ArgumentException>(() => _bag.Add(_source, nameof(Source.onNumber), Count));
        Assert.Equal("event onNumber is not of type Action but:Action<Int32>", wrongKind.Message);
        var unknown = Assert.Throws<ArgumentException>(() => _bag.Add(_source, "onNothing", Count));
        Assert.Equal("no field or property named:onNothing exists on type:Source", unknown.Message);
        Assert.Equal(2, _bag.listenerCount);
    }

    [Fact]
    public void Keyed_callbacks_are_called_once_and_may_wait_again()
    {
        var map = new CallbackMap<string, int>();
        var heard = new List<int>();
        map.AddCallback("a", Again);
        map.AddCallback("a", n => heard.Add(-n));
        Assert.True(map.Invoke("a", 1));
        Assert.Equal([1, -1], heard);
        // Again put itself back during the first call, so it alone hears 2; the other callback was
        // used up by 1.
        Assert.True(map.Invoke("a", 2));
        Assert.Equal([1, -1, 2], heard);
        map.Clear();
        Assert.False(map.Invoke("a", 3));

        void Again(int n)
        {
            heard.Add(n);
            map.AddCallback("a", Again);
        }
    }

    private void Count() => _calls++;

    /// <summary>
    /// The counter starts from zero here, so each result stands for one round and not for a running
    /// total.
    /// </summary>
    private int Fire()
    {
        _calls = 0;
        _click.Raise();
        _source.Tell();
        _source.held?.Invoke();
        return _calls;
    }

    private sealed class Source
    {
        public Action? held;

        public event Action? onPlain;

        public event Action<int>? onNumber;

        public event Action<int, string>? onPair;

        public void Tell()
        {
            onPlain?.Invoke();
            onNumber?.Invoke(5);
            onPair?.Invoke(5, "x");
        }
    }
}
