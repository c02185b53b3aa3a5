/*
 * Puts single widgets into set states, and lets a progress bar and a balance run side by side.
 */
namespace Kestrune.Gallery;

/// <summary>The small things that popups are made of.</summary>
public static class SmallThings
{
    [Exhibit]
    public static void Widgets(Node screen)
    {
        var view = Views.Show("widgets", screen);
        view.Descendant("off")!.Get<Button>()!.Interactable = false;
        view.Descendant("toggleOn")!.Get<Toggle>()!.IsOn = true;
        view.Descendant("slider")!.Get<Slider>()!.Value = 0.6f;
    }

    [Exhibit]
    public static void Rolling(Node screen)
    {
        var view = Views.Show("rolling", screen);
        var gifts = view.FindAll<Picture>().Where(picture => picture.Sprite is NamedSprite { Name: "gift" });
        var bar = view.Find<SlidingMaskProgressBar>()!;
        // Pairs the points 0.25, 0.5 and 1 with the gifts in the order found; a point without a
        // gift, or a gift without a point, is left out.
        bar.Setup(
            700,
            0,
            [
                .. new[] { 0.25f, 0.5f, 1 }.Zip(
                    gifts,
                    (point, gift) => (point, (Action)(() => gift.Node.Tween().PunchScale(0.4, 0.5)))
                ),
            ],
            slowAtPoint: 0.9f
        );
        // Comes after Setup, which gives the bar its points; the shared delay of 0.5 starts bar
        // and balance together.
        bar.StartProgress(1, delay: 0.5f);
        view.Find<BalanceRoller>()!.RollBalance(12_500, 48_250, totalTime: 4, delay: 0.5f);
    }
}
