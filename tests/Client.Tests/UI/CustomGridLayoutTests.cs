/*
 * Checks layout by the rectangles that come out of it. The first test puts five nodes into a grid
 * of 300 by 200, lets the scene run once and compares the children's bounds, mapped into the grid,
 * with a line of text. The second stretches a node over a screen of fixed size and expects
 * IgnoreSafeZone to carry it to the edges of windows of several shapes.
 */
using SkiaSharp;

namespace Kestrune.Client.Tests;

/// <summary>How grids arrange what they hold, and how views reach the window's edges.</summary>
public sealed class CustomGridLayoutTests
{
    /// <summary>
    /// In "fit", three columns and two rows make cells of 100 by 100, and the two things of the
    /// second row are centred from x = (300 - 200) / 2 = 50. In "spread", the free width of 300 - 3
    /// * 60 = 120 becomes two gaps of 60. In "shrunk", three cells of 200 would need 600, so they
    /// are halved to 100 by 50. In "below", the right edge is 300 - 10 = 290, and the second row
    /// lies above the first.
    /// </summary>
    [Theory]
    [InlineData("fit", "0 0 100 100, 100 0 100 100, 200 0 100 100, 50 100 100 100, 150 100 100 100")]
    [InlineData("spread", "0 0 60 60, 120 0 60 60, 240 0 60 60, 60 140 60 60, 180 140 60 60")]
    [InlineData("shrunk", "0 0 100 50, 100 0 100 50, 200 0 100 50, 0 50 100 50, 100 50 100 50")]
    [InlineData("below", "140 130 50 60, 190 130 50 60, 240 130 50 60, 190 70 50 60, 240 70 50 60")]
    public void Five_things_stand_in_rows_of_three(string kind, string places)
    {
        using var stage = new Headless();
        var grid = new Node("grid", stage.Root) { Size = new(300, 200) };
        for (var i = 0; i < 5; i++)
            _ = new Node($"{i}", grid);
        grid.Add(
            kind switch
            {
                "fit" => new CustomGridLayout(),
                "spread" => new()
                {
                    fitToParent = false,
                    cellSize = new(60, 60),
                    autoHorizontalSpacing = true,
                    autoVerticalSpacing = true,
                },
                "shrunk" => new()
                {
                    fitToParent = false,
                    cellSize = new(200, 100),
                    horizontalAlignment = CustomGridLayout.HorizontalAlignment.Left,
                    verticalAlignment = CustomGridLayout.VerticalAlignment.Top,
                },
                _ => new()
                {
                    fitToParent = false,
                    cellSize = new(50, 60),
                    rightPadding = 10,
                    bottomPadding = 10,
                    horizontalAlignment = CustomGridLayout.HorizontalAlignment.Right,
                    verticalAlignment = CustomGridLayout.VerticalAlignment.Bottom,
                },
            }
        );
        // The children get their places only when the scene runs, so their bounds mean nothing
        // before this.
        stage.Run();
        Assert.Equal(places, string.Join(", ", grid.Children.Select(c => c.ToParent.MapRect(c.Bounds)).Select(Text)));
    }

    [Theory]
    [InlineData(1280, 720, 1280, 720)]
    [InlineData(1600, 720, 1600, 720)]
    [InlineData(1280, 960, 1280, 960)]
    public void What_ignores_the_safe_zone_reaches_the_edges_of_any_window(int width, int height, int wide, int high)
    {
        using var client = new ClientStage(width: width, height: height);
        client.Stage.Scene.Root.RequestLayout();
        // The screen keeps the reference size in a window of any shape, so stretching alone would
        // end the veil at the screen's edges.
        var screen = new Node("screen", Bg.V.floatLayer) { Size = Scene.Reference };
        var veil = new Node("veil", screen).Stretch();
        veil.Add<IgnoreSafeZone>();
        Bg.V.Init();
        client.Run(0.1);
        Assert.Equal(new SKRect(0, 0, wide, high), veil.WorldBounds);
    }

    private static string Text(SKRect place) => $"{place.Left} {place.Top} {place.Width} {place.Height}";
}
