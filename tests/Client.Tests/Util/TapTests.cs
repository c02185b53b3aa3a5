/*
 * Sends presses to the tap checkers at set times and counts the callbacks. Both checkers must
 * leave the root without children in the end, so none stays behind in the scene.
 */
namespace Kestrune.Client.Tests;

/// <summary>Callbacks for a press, or for two quick ones.</summary>
public sealed class TapTests : IDisposable
{
    private readonly Headless _stage = new();
    private int _calls;

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(1, 1)]
    [InlineData(9, 2)]
    public void A_press_is_waited_for_but_not_for_ever(double press, double called)
    {
        // The limit is 2 seconds. A press at 1 calls back at once; with the press at 9, the limit
        // has already done so. Either way a later moment adds no second call.
        SingleTapChecker.Create(() => _calls++, 2);
        Press(press);
        Assert.Equal(press < called ? 0 : 1, _calls);
        _stage.Run(5);
        Assert.Equal(1, _calls);
        Assert.Empty(_stage.Root.Children);
    }

    [Theory]
    [InlineData(0.3, 1)]
    [InlineData(0.6, 0)]
    [InlineData(31, 0)]
    public void Two_presses_count_when_they_are_quick(double pause, int calls)
    {
        DoubleTapChecker.Create(() => _calls++);
        Press(0);
        Press(pause);
        Assert.Equal(calls, _calls);
        _stage.Run(30);
        Assert.Empty(_stage.Root.Children);
    }

    /// <summary>
    /// Waits first, then presses and releases with a frame after each, so that the scene sees them
    /// as separate steps.
    /// </summary>
    private void Press(double after)
    {
        _stage.Run(after);
        var pointer = _stage.Scene.System<Pointer>();
        pointer.Press(default);
        _stage.Run();
        pointer.Release(default);
        _stage.Run();
    }
}
