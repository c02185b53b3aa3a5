/*
 * Posts callbacks from a second thread and checks when they run, that they wake the loop, and that
 * a failing one doesn't stop the next.
 */
namespace Kestrune.Stage.Tests;

/// <summary>Tests the callbacks that other threads hand to the main thread.</summary>
public sealed class MainThreadTests
{
    [Fact]
    public void Posted_callbacks_wake_the_loop_and_run_once_a_frame_whatever_one_of_them_does()
    {
        using var stage = new Headless();
        var log = new List<string>();
        var woken = 0;
        stage.Scene.Failed += problem => log.Add(problem.Error.Message);
        stage.Scene.Main.Woken += () => woken++;

        var other = new Thread(() =>
        {
            stage.Scene.Main.Post(() => throw new IOException("broken"));
            stage.Scene.Main.Post(() =>
            {
                log.Add("posts again");
                stage.Scene.Main.Post(() => log.Add("next frame"));
            });
        });
        other.Start();
        other.Join();
        // One wake for each post from the other thread; the inner post hasn't happened yet.
        Assert.Equal(2, woken);
        Assert.Equal(0, stage.Scene.NextFrameIn);

        stage.Run();
        // What is posted during a frame waits for the next one.
        Assert.Equal(["broken", "posts again"], log);
        stage.Run();
        Assert.Equal("next frame", log[^1]);
    }
}
