/*
 * Plays three pictures through a Frames component, which sets the sprite of the Picture on the
 * same node, first once to the end and then in a loop.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests pictures that are shown one after the other like those of a film.</summary>
public sealed class FramesTests : IDisposable
{
    private readonly Headless _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Frames_follow_each_other_on_the_stage_clock_and_end()
    {
        var pictures = Enumerable.Range(0, 3).Select(_ => Sprite.From(SKImage.Create(new SKImageInfo(4, 4)))).ToList();
        var node = new Node("film", _stage.Root);
        var picture = node.Add<Picture>();
        var ended = 0;
        var frames = new Frames
        {
            Pictures = pictures,
            Rate = 10,
            Loops = false,
        };
        frames.OnEnd.Add(() => ended++);
        node.Add(frames);
        Assert.Same(pictures[0], picture.Sprite);
        _stage.Draw().Dispose();
        // At a rate of 10 a picture lasts 0.1 seconds, so at 0.15 the second is shown and the next
        // change is 0.05 away.
        _stage.Run(0.15);
        Assert.Same(pictures[1], picture.Sprite);
        _stage.Draw().Dispose();
        Assert.InRange(_stage.Scene.NextFrameIn ?? 0, 0.03, 0.06);
        _stage.Run(0.2);
        Assert.Equal((1, false), (ended, frames.IsPlaying));
        Assert.Same(pictures[2], picture.Sprite);

        frames.Loops = true;
        frames.Play();
        // 0.35 seconds is three whole pictures and a half, so the loop is back at the first.
        _stage.Run(0.35);
        Assert.Same(pictures[0], picture.Sprite);
    }
}
