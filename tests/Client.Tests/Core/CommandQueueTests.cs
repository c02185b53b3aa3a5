/*
 * Drives a BgCommandQueue with steps that finish at once, wait for a promise, throw or show a
 * popup, and notes in _done what has run. A step holds back those behind it until it has succeeded
 * or failed. Each test gets its own queue and its own ClientStage, whose Run lets time pass for
 * what doesn't happen at once.
 */
namespace Kestrune.Client.Tests;

/// <summary>The queue of steps that run one after another, such as showing popups.</summary>
public sealed class CommandQueueTests : IDisposable
{
    private readonly ClientStage _client = new();
    private readonly BgCommandQueue _queue = new();
    private readonly List<string> _done = [];

    public void Dispose() => _client.Dispose();

    [Fact]
    public void Steps_wait_for_the_one_before_whatever_becomes_of_it()
    {
        var first = new Promise();
        var complete = 0;
        _queue.onQueueComplete += () => complete++;
        _queue.onCommandRejected += rejected => _done.Add($"{rejected.Item1}: {rejected.Item2.Message}");
        // The queue starts with the first step as soon as it is added, and this open promise keeps
        // the other two waiting.
        _queue.AddCommand("first", () => first);
        _queue.AddCommand("second", () => throw new IOException("no"));
        _queue.AddCommand("third", () => _done.Add("third"));
        Assert.True(_queue.isRunning);
        Assert.Empty(_done);

        // Resolving the promise runs the rest within this call: the second step throws and is
        // reported as rejected, and the third runs in spite of it.
        first.Resolve();
        Assert.Equal(["second: no", "third"], _done);
        Assert.True(_queue.isEmpty);
        _client.Run(0.1);
        Assert.Equal(1, complete);
    }

    [Fact]
    public void Cleared_steps_never_come_back()
    {
        var running = new Promise();
        _queue.AddCommand("running", () => running);
        _queue.AddCommand("old", () => _done.Add("old"));
        // The step under way isn't part of what is cleared. Its promise is resolved only after a
        // new step was added, and this late result must neither bring "old" back nor run "new"
        // twice.
        _queue.ClearCommandQueue();
        _queue.AddCommand("new", () => _done.Add("new"));
        running.Resolve();
        Assert.Equal(["new"], _done);
        // A step that was dropped must not be reported as a failure.
        _client.Run(0.1);
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void A_queue_may_be_held_back()
    {
        _queue.SetAutoStart(false);
        _queue.AddCommand("step", () => _done.Add("step"));
        Assert.Empty(_done);
        // Switching the automatic start on again runs what has been waiting, without another call.
        _queue.SetAutoStart(true);
        Assert.Equal(["step"], _done);
    }

    [Fact]
    public void Popups_come_one_after_the_other()
    {
        _queue.AddPopupCommand(() => MaintenancePopup.Create(), PopupDisplayMode.ShowAndRemove);
        _queue.AddPopupCommand(() => NoConnectionPopup.Create(), PopupDisplayMode.ShowAndRemove);
        _client.Run(1);
        Assert.IsType<MaintenancePopup>(Bg.C.popups.activePopup);
        // A popup's step lasts until the popup is closed, so the second popup can't appear before
        // this.
        Bg.C.popups.ClosePopUp();
        _client.Run(1);
        Assert.IsType<NoConnectionPopup>(Bg.C.popups.activePopup);
    }
}
