/*
 * Turns the pages of a carousel by dragging, clicking, wheel, keys and code, and checks which page
 * it settles on and what it tells. Make builds the carousel with its two buttons and pages on a
 * headless stage and runs it once, so the tests begin with pages in place. Page changes when a
 * turn is decided, while Position follows over time; the tests therefore run the stage before they
 * check where things stand.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

public sealed class CarouselTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly Hand _hand;

    public CarouselTests() => _hand = new Hand(_stage);

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// A negative way goes on to later pages. A slow drag of 40 falls back and one of 100 turns,
    /// while a quick one of 60 is enough. At either end the page stays, unless Loops joins page 3
    /// to page 0.
    /// </summary>
    [Theory]
    [InlineData(0, -40, 1, false, 0)]
    [InlineData(0, -100, 1, false, 1)]
    [InlineData(0, -60, 0.05, false, 1)]
    [InlineData(0, -700, 1, false, 2)]
    [InlineData(0, 200, 0.2, false, 0)]
    [InlineData(3, -200, 0.2, false, 3)]
    [InlineData(0, 200, 0.5, true, 3)]
    [InlineData(3, -200, 0.5, true, 0)]
    public void A_drag_ends_on_a_page(int from, float way, double seconds, bool loops, int expected)
    {
        var carousel = Make(4);
        carousel.Loops = loops;
        carousel.GoTo(from, animated: false);
        var arrived = new List<int>();
        carousel.OnArrive.Add(arrived.Add);

        _hand.Drag(new SKPoint(640, 300), new SKPoint(640 + way, 300), seconds);
        // The page is known on release, before the stage runs on. Arrival is told once, after the
        // movement, even if the drag ends on the page it began on.
        Assert.Equal(expected, carousel.Page);
        _stage.Run(0.37);

        Assert.Equal([expected], arrived);
        Assert.Equal(expected, carousel.Position);
        Assert.Equal(640, carousel.Pages[expected].WorldCenter.X, 0.01f);
    }

    [Fact]
    public void Buttons_keys_and_the_wheel_turn_one_page()
    {
        var carousel = Make(3);
        var turned = new List<int>();
        carousel.OnTurn.Add(turned.Add);
        var next = carousel.Node.Child("next")!.Get<Button>()!;

        _hand.Click(next.Node);
        _hand.Click(next.Node);
        Assert.Equal([1, 2], turned);
        // Page 2 is the last of three, so there is no next page until a key turns back to 1.
        Assert.False(next.Interactable);
        _stage.Run(0.4);
        _hand.Do("wheel 640,300 wheel 640,300");
        Assert.Equal(2, carousel.Page);
        carousel.OnKey(new KeyStroke(Key.Left));
        Assert.Equal(1, carousel.Page);
        Assert.True(next.Interactable);
    }

    [Fact]
    public void Pages_know_how_far_from_the_middle_they_stand()
    {
        var carousel = Make(5);
        carousel.Loops = true;
        foreach (var page in carousel.Pages)
            page.Add(new PageDepth { SideScale = 0.5f });
        carousel.GoTo(4, animated: false);
        _stage.Run();

        // Distances take the shorter way round the loop: from page 4, page 0 is one ahead and page
        // 2 is two behind.
        Assert.Equal([1, 2, -2, -1, 0], Enumerable.Range(0, 5).Select(carousel.DistanceOf));
        carousel.GoTo(0);
        // Position runs on past 4 towards 5 instead of back through the pages. At 4.5 page 0 is
        // half a page away and its scale is 1 - 0.5 / 2 = 0.75.
        _stage.RunUntil(() => carousel.Position >= 4.5f);
        Assert.Equal(carousel.Pages[0].Scale.X, 1 - carousel.DistanceOf(0) / 2, 0.01f);
        _stage.Run(0.4);
        // The scale goes no lower than SideScale, so pages two steps away are as small as the
        // neighbours.
        Assert.Equal([1, 0.5f, 0.5f, 0.5f, 0.5f], carousel.Pages.Select(p => p.Scale.X));
    }

    [Fact]
    public void It_keeps_its_page_when_pages_come_and_when_it_grows()
    {
        var carousel = Make(2);
        carousel.GoTo(1, animated: false);
        AddPage(carousel);
        // Growing from 500 to 800 moves the middle, and page 1 must follow it.
        carousel.Node.Width = 800;
        _stage.Run();
        Assert.Equal(3, carousel.Pages.Count);
        Assert.Equal(1, carousel.Page);
        Assert.Equal(carousel.Node.WorldCenter.X, carousel.Pages[1].WorldCenter.X, 0.01f);
    }

    /// <summary>500 wide, in the middle of the window.</summary>
    private Carousel Make(int pages)
    {
        // Its middle is at 640, 300, the point from which the drags start and where the wheel
        // turns.
        var node = new Node("carousel", _stage.Root).At(390, 200, 500, 200);
        foreach (var (name, x) in new[] { ("previous", 0), ("next", 460) })
        {
            var button = new Node(name, node).At(x, 0, 40, 40);
            button.Add<HitArea>();
            button.Add<Button>();
        }
        var carousel = node.Add<Carousel>();
        for (var i = 0; i < pages; i++)
            AddPage(carousel);
        _stage.Run();
        return carousel;
    }

    /// <summary>
    /// Pages are children of Content, not of the carousel's own node, which also holds the buttons.
    /// </summary>
    private static void AddPage(Carousel carousel) =>
        new Node("page", carousel.Content) { SizeDelta = new SKSize(400, 150) }.Add<HitArea>();
}
