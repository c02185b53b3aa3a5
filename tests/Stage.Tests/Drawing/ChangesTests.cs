/*
 * Checks Scene.DrawChanges in two ways: fixed scenes assert the returned rectangles, the pixels or
 * the count of drawings, and random scenes are compared by BothWays with a picture drawn as a
 * whole. Each frame follows the same order: nodes are altered, the stage runs, the changes are
 * drawn, and only then is anything compared. Change and Create alter the random scenes, taking all
 * their choices from one seeded Random, so a seed replays its scene. Box counts its own drawings,
 * which shows what was left alone.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests that a window may draw only what has changed, without anybody seeing that.</summary>
public sealed class ChangesTests
{
    private static readonly SKSize Room = Scene.Reference;

    /// <summary>
    /// The first drawing covers the whole stage because nothing has been drawn yet; the second
    /// finds nothing left to do. Every later step relies on that clean state.
    /// </summary>
    [Fact]
    public void A_small_thing_that_moves_costs_its_two_places()
    {
        using var stage = new Headless();
        new Node("ground", stage.Root).Stretch().Add<Box>();
        var thing = new Node("thing", stage.Root).At(100, 100, 50, 50);
        thing.Add<Box>();
        using var canvas = new SKCanvas(new SKBitmap(1280, 720));
        Assert.Equal([new SKRectI(0, 0, 1280, 720)], stage.Scene.DrawChanges(canvas));
        Assert.Empty(stage.Scene.DrawChanges(canvas));

        thing.Position += new SKPoint(600, 0);
        var drawn = stage.Scene.DrawChanges(canvas);
        Assert.Equal(2, drawn.Count);
        // The box is 50 wide and bleeds 5 on each side, so its place is about 60 wide. A limit of
        // 70 leaves room for rounding, yet fails if both places, 600 apart, are joined into one
        // rectangle.
        Assert.Contains(drawn, d => d.Contains(100, 100) && d.Width < 70);
        Assert.Contains(drawn, d => d.Contains(700, 100) && d.Width < 70);

        // Only the place it left has to be drawn, hence a single rectangle.
        thing.Destroy();
        stage.Run();
        Assert.Single(stage.Scene.DrawChanges(canvas));
        stage.Scene.Redraw();
        Assert.Equal([new SKRectI(0, 0, 1280, 720)], stage.Scene.DrawChanges(canvas));
    }

    /// <summary>
    /// The thing moves 100 to the right three times, and each time only the frames of the latest
    /// move may be seen.
    /// </summary>
    [Fact]
    public void Frames_around_changes_are_gone_with_the_next_one()
    {
        using var stage = new Headless();
        new Node("ground", stage.Root).Stretch().Add<Box>();
        var thing = new Node("thing", stage.Root).At(100, 100, 50, 50);
        thing.Add<Box>();
        stage.Scene.OutlinesChanges = true;
        using var picture = new SKBitmap(1280, 720);
        using var canvas = new SKCanvas(picture);
        stage.Scene.DrawChanges(canvas);
        for (var i = 0; i < 3; i++)
        {
            thing.Position += new SKPoint(100, 0);
            stage.Scene.DrawChanges(canvas);
            // Drawing the frames must not count as a change itself, and a call that finds nothing
            // to draw must leave them standing, since they are read after it.
            Assert.Empty(stage.Scene.DrawChanges(canvas));
            // Row 125 runs through the middle of the thing, so it cuts the upright sides of the
            // frames: two for one frame, four for two.
            var frames = Enumerable.Range(0, 1280).Where(x => picture.GetPixel(x, 125) == SKColors.Magenta).ToArray();
            Assert.InRange(frames.Length, 2, 4);
            // The leftmost side belongs to the place just left: about 95 in the first round, 195
            // in the second. A frame remaining from the round before would lie 100 further left
            // and fail here.
            Assert.InRange(frames[0], 90 + i * 100, 100 + i * 100);
        }
    }

    /// <summary>Things of all kinds come, go, move, fade and change their order: at random, but in the same way each time.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, false)]
    [InlineData(3, false)]
    [InlineData(4, true)]
    [InlineData(5, true)]
    [InlineData(6, false, true)]
    [InlineData(7, false, true)]
    public void Whatever_happens_the_picture_stays_clean(int start, bool arePicturesRenewed, bool hasCurtain = false)
    {
        // Each case has eight seeds of its own: start 4 runs 400 to 407.
        for (var seed = start * 100; seed < start * 100 + 8; seed++)
        {
            using var stage = new Headless(640, 360);
            // Problems that the scene reports through this event fail the test, even if the
            // pictures agree.
            stage.Scene.Failed += problem => Assert.Fail(problem.ToString());
            new Node("back", stage.Root).Stretch().Add(new Box { Color = SKColors.DarkGreen });
            var world = new Node("world", stage.Root).Stretch().Add<World>();
            world.Camera.Show(new Shot { Center = new SKPoint(400, 300), Zoom = 0.8f });
            using var pictures = new BothWays(stage.Scene);
            var chance = new Random(seed);
            var curtain = hasCurtain ? Hang(stage.Root) : null;
            for (var frame = 0; frame < 60; frame++)
            {
                // The curtain sways by 20 and is back after every two frames. With it, the first
                // four of each six frames change nothing else; all other frames make one to four
                // changes.
                if (curtain != null)
                    curtain.Position += new SKPoint(frame % 2 == 0 ? 20 : -20, 0);
                // Behind the curtain nothing changes in most frames.
                for (var i = curtain != null && frame % 6 < 4 ? -1 : chance.Next(4); i >= 0; i--)
                    Change(stage.Root, chance);
                stage.Run();
                pictures.Draw();
                // Stills may be created in any frame and inactive ones may be switched on later,
                // so this is repeated for all of them each frame.
                if (arePicturesRenewed)
                    foreach (var still in stage.Root.FindAll<Still>(includeInactive: true))
                        still.Lasts = 0;
                if ((arePicturesRenewed ? pictures.FindDirtInKeptPictures() : pictures.FindDirt()) is not { } dirt)
                    continue;
                var file = Path.Combine(AppContext.BaseDirectory, "sheets", $"dirt-{seed}.png");
                pictures.Save(file);
                Assert.Fail($"Scene {seed}, frame {frame}: {dirt}; see {file}");
            }
        }
    }

    /// <summary>
    /// Six frames let the scene settle before the count is taken; the next twenty must not raise
    /// it. The new colour then checks the opposite: a change behind the curtain must still reach
    /// the picture.
    /// </summary>
    [Fact]
    public void What_rests_behind_something_large_that_moves_isnt_drawn_again()
    {
        using var stage = new Headless();
        var ground = new Node("ground", stage.Root).Stretch().Add<Box>();
        var curtain = Hang(stage.Root);
        using var pictures = new BothWays(stage.Scene);
        Move(stage, pictures, 6, curtain);
        var drawn = ground.Drawings;
        Move(stage, pictures, 20, curtain);
        Assert.Equal(drawn, ground.Drawings);

        ground.Color = SKColors.Orange;
        Move(stage, pictures, 1, curtain);
        Assert.Null(pictures.FindDirt());
    }

    /// <summary>
    /// Here the board sways along with the curtain at first, so it only comes to rest in the second
    /// six frames. Counting starts after those.
    /// </summary>
    [Fact]
    public void What_has_come_to_rest_behind_something_large_isnt_drawn_again_either()
    {
        using var stage = new Headless();
        new Node("ground", stage.Root).Stretch().Add<Box>();
        var board = new Node("board", stage.Root).At(100, 50, 900, 600).Add<Box>();
        var curtain = Hang(stage.Root);
        using var pictures = new BothWays(stage.Scene);
        Move(stage, pictures, 6, board.Node, curtain);
        Move(stage, pictures, 6, curtain);
        var drawn = board.Drawings;
        Move(stage, pictures, 20, curtain);
        Assert.Equal(drawn, board.Drawings);
        Assert.Null(pictures.FindDirt());
    }

    /// <summary>
    /// Every call starts with a step to the right, so an even number of frames brings the nodes
    /// back to where they were, and an odd number leaves them 20 further right.
    /// </summary>
    private static void Move(Headless stage, BothWays pictures, int frames, params Node[] nodes)
    {
        for (var i = 0; i < frames; i++)
        {
            foreach (var node in nodes)
                node.Position += new SKPoint(i % 2 == 0 ? 20 : -20, 0);
            stage.Run();
            pictures.Draw();
        }
    }

    /// <summary>Hangs up something large through which the rest is seen.</summary>
    private static Node Hang(Node root)
    {
        // Change finds the curtain by this name, directly below the root, to keep it out of the
        // random changes.
        var curtain = new Node("curtain", root).At(200, 100, 700, 500);
        curtain.Add(new Box { Color = SKColors.Blue.WithAlpha(90) });
        return curtain;
    }

    /// <summary>
    /// Makes one random change to one node that has a graphic, active or not. The background and
    /// the curtain are spared.
    /// </summary>
    private static void Change(Node root, Random chance)
    {
        var all = root.FindAll<Graphic>(includeInactive: true).Select(g => g.Node).Distinct().ToList();
        all.Remove(root.Child("back")!);
        if (root.Child("curtain") is { } curtain)
            all.Remove(curtain);
        // Below twelve nodes it only creates, so the scene fills up first and is refilled after
        // nodes were destroyed.
        if (all.Count < 12)
        {
            Create(root, all, chance);
            return;
        }
        var node = all[chance.Next(all.Count)];
        // Numbers 14 to 16 have no case, and cases whose condition fails end in the default too,
        // so moving is the most frequent change.
        switch (chance.Next(17))
        {
            case 0:
                Create(root, all, chance);
                break;
            case 1:
                node.Destroy();
                break;
            case 2:
                node.Active = !node.Active;
                break;
            case 3:
                node.Alpha = chance.Next(3) / 2f;
                break;
            case 4:
                node.SortingOrder = chance.Next(2) == 0 ? null : chance.Next(5);
                break;
            case 5:
                node.Index = chance.Next(5);
                break;
            case 6:
                node.Rotation = chance.Next(-90, 90);
                break;
            case 7:
                node.Scale = chance.Next(2) == 0 ? new SKPoint(1, 1) : new SKPoint(1.3f, 1.3f);
                break;
            case 8:
                node.Shift = new SKPoint(chance.Next(-20, 20), 0);
                break;
            case 9:
                // Setting the upper eight bits makes the colour opaque. The graphic can't be null,
                // as the list was built from graphics.
                node.Get<Graphic>()!.Color = new SKColor((uint)chance.Next() | 0xff000000);
                break;
            // A node can't go below itself or below one of its own descendants, as that would
            // close a circle.
            case 10 when all[chance.Next(all.Count)] is var other && other != node && !other.IsBelow(node):
                node.MoveTo(other, keepWorldPlace: chance.Next(2) == 0);
                break;
            case 11 when node.Get<Wrapper>() is { } wrapper:
                wrapper.Enabled = !wrapper.Enabled;
                break;
            case 12 when node.Get<Label>() is { } label:
                label.Text = new string('W', chance.Next(20));
                break;
            case 13:
                // The node goes out of sight, or comes back.
                node.Position = new SKPoint(node.Position.X > 1500 ? 100 : 3000, node.Position.Y);
                break;
            default:
                node.Position += new SKPoint(chance.Next(-80, 80), chance.Next(-50, 50));
                break;
        }
    }

    /// <summary>
    /// Adds a node with a random graphic and, in five of twelve cases, a wrapper around it.
    /// </summary>
    private static void Create(Node root, List<Node> all, Random chance)
    {
        // A quarter of the nodes go to the world's ground, a quarter to the root (a third of the
        // remaining three quarters) and half below another node. While there are no others, the
        // root takes that half as well.
        var ground = root.Child("world")!.Get<World>()!.Ground;
        var parent =
            chance.Next(4) == 0 ? ground
            : all.Count == 0 || chance.Next(3) == 0 ? root
            : all[chance.Next(all.Count)];
        var place = new SKPoint(chance.Next((int)Room.Width), chance.Next((int)Room.Height));
        // Below another node the place counts from the parent, so it is cut to an eighth;
        // otherwise offsets would add up from level to level and carry nodes out of sight.
        if (parent != root && parent != ground)
            place = new SKPoint(place.X / 8, place.Y / 8);
        // The name is just the current count and may occur twice after nodes were destroyed;
        // nothing here looks these nodes up by name.
        var node = new Node($"{all.Count}", parent).At(place.X, place.Y, chance.Next(20, 300), chance.Next(20, 200));
        Graphic graphic = chance.Next(5) switch
        {
            0 => new Label { Text = $"Text {chance.Next(1000)}", FontSize = chance.Next(14, 40) },
            1 => new Panel { Painter = Painters.Create("popup") },
            2 => new Emitter
            {
                Rate = 30,
                Speed = 200,
                Gravity = 100,
                Seconds = 0.5f,
            },
            _ => new Box { Color = new SKColor((uint)chance.Next() | 0x80000000) },
        };
        node.Add(graphic);
        Wrapper? wrapper = chance.Next(12) switch
        {
            0 => new Clip { Radius = chance.Next(2) * 12 },
            1 => new FadeGroup(),
            2 => new SortGroup(),
            3 => new Still(),
            4 => new Still { Blur = chance.Next(1, 8), Lasts = 0.1 },
            _ => null,
        };
        if (wrapper != null)
            node.Add(wrapper);
    }

    private sealed class Box : Graphic
    {
        /// <summary>How often the box was drawn.</summary>
        public int Drawings { get; private set; }

        /// <summary>
        /// Must match the 5 by which Draw inflates the bounds: what is painted beyond the bleed
        /// lies outside the area the scene expects to change.
        /// </summary>
        protected override float Bleed => 5;

        protected override void Draw(DrawContext context)
        {
            Drawings++;
            using var paint = new SKPaint { Color = context.Fade(Color), IsAntialias = true };
            context.Canvas.DrawRect(SKRect.Inflate(Node.Bounds, 5, 5), paint);
        }
    }
}
