/*
 * Sends three pictures from one node to another and follows them through the node named "flight",
 * which hangs below the root while they are under way.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests pictures that fly one after the other from one node to another, such as coins.</summary>
public sealed class FlightTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<int> _arrived = [];
    private readonly Node _from;
    private readonly Node _to;

    public FlightTests()
    {
        _from = new Node("from", _stage.Root).At(100, 500, 60, 60);
        _to = new Node("to", _stage.Root).At(900, 40, 60, 60);
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Each_picture_sets_out_near_the_start_and_arrives_at_the_end()
    {
        var flight = Start();
        _stage.Run(0.02);
        var first = Air!.Children[0];
        Assert.True(SKPoint.Distance(first.WorldCenter, _from.WorldCenter) < 60);
        // The pictures set out at 0, 0.1 and 0.2 seconds and take 1 second. At 0.94 the first is
        // nearly there and three are in the air; by 1.34 the last, due at 1.2, has arrived.
        _stage.Run(0.92);
        Assert.True(SKPoint.Distance(first.WorldCenter, _to.WorldCenter) < 90);
        Assert.Equal(3, Air.Children.Count);
        _stage.Run(0.4);
        Assert.Equal([0, 1, 2], _arrived);
        Assert.True(flight.IsDone);
        Assert.Null(Air);
    }

    [Fact]
    public void A_flight_that_is_killed_leaves_nothing_in_the_air()
    {
        var flight = Start();
        _stage.Run(0.5);
        flight.Kill();
        _stage.Run(2);
        Assert.Null(Air);
        Assert.Empty(_arrived);
    }

    /// <summary>
    /// Looked up anew at each use, so it turns null once the flight has removed its node.
    /// </summary>
    private Node? Air => _stage.Root.Child("flight");

    private Sequence Start() =>
        new Flight
        {
            Picture = Sprite.From(SKImage.Create(new SKImageInfo(4, 4))),
            Count = 3,
            Gap = 0.1,
            Seconds = 1,
        }.Start(_stage.Root, _from, _to, _arrived.Add);
}
