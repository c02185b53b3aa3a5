/*
 * Runs one emitter, set up by Add, on a small headless stage and looks at its encoded picture, its
 * particle count and whether the scene still asks for frames.
 */
namespace Kestrune.Stage.Tests;

/// <summary>Tests the emitter, from which confetti and sparks come.</summary>
public sealed class EmitterTests
{
    [Fact]
    public void The_same_moment_looks_the_same_at_every_frame_rate()
    {
        // 0.48 seconds are 24 frames of 0.02 or 12 of 0.04. The second check keeps the first from
        // passing with a picture that never changes.
        Assert.Equal(PictureAfter(0.48, 0.02), PictureAfter(0.48, 0.04));
        Assert.NotEqual(PictureAfter(0.48, 0.02), PictureAfter(0.6, 0.02));
    }

    [Fact]
    public void It_ends_by_itself_and_lets_the_scene_sleep()
    {
        using var stage = new Headless(320, 180);
        var emitter = Add(stage);
        stage.Run(0.5);
        Assert.True(emitter is { IsPlaying: true, Count: > 10 });
        stage.Run(2.5);
        // Changes not yet drawn make the scene ask for a frame at once, so NextFrameIn can be null
        // only after drawing.
        stage.Draw().Dispose();
        Assert.Equal((0, false, null), (emitter.Count, emitter.IsPlaying, stage.Scene.NextFrameIn));

        emitter.Play();
        stage.Run(0.1);
        Assert.True(emitter.Count >= 6);
    }

    private static Emitter Add(Headless stage) =>
        new Node("emitter", stage.Root)
            .At(600, 300, 80, 20)
            .Add(
                new Emitter
                {
                    Burst = 6,
                    Rate = 40,
                    Seconds = 1,
                    Gravity = 300,
                    Drag = 1,
                    Spin = new Spread(-90, 90),
                }
            );

    private static byte[] PictureAfter(double seconds, double frame)
    {
        using var stage = new Headless(320, 180);
        // Without this, two runs that failed alike could still give equal pictures.
        stage.Scene.Failed += problem => Assert.Fail(problem.ToString());
        Add(stage);
        stage.Run(seconds, frame);
        using var image = stage.Draw();
        using var data = image.Encode();
        return data.ToArray();
    }
}
