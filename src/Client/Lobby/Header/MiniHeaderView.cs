using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>A strip at the edge of the screen that slides in for a few seconds while goods fly to it.</summary>
public abstract class MiniHeaderView : BgViewBehaviour
{
    /// <summary>The seconds from the strip's opening until all goods have reached it.</summary>
    private const float Landing = 2.3f;

    /// <summary>The distance in units between the positions at which the strip can slide in.</summary>
    private const float Step = 10;

    /// <summary>The width in units of the strip's edge, which may lie over other things.</summary>
    private const float Edge = 6;

    /// <summary>
    /// How much a covered text counts in comparison with other things of its size: it can't be read, while a button still works.
    /// </summary>
    private const float TextWeight = 4;

    /// <summary>The height of a capital letter, as a share of the type size.</summary>
    private const float CapHeight = 0.7f;

    [FromView]
    private readonly Node _slider = null!;

    private Routine? _slideRoutine;
    private Node? _replaced;

    /// <summary>Whether any strip can be seen, even if it is just sliding out.</summary>
    public static bool IsAnySeen => Bg.V.effectsLayer.FindAll<MiniHeaderView>().Exists(strip => strip._slider.Active);

    public bool isOpen { get; private set; }

    /// <summary>Whether the strip slides in from above the screen; otherwise it comes from below.</summary>
    protected abstract bool hidesAbove { get; }

    /// <summary>The seconds that the strip takes to slide in or out.</summary>
    protected abstract float slideTime { get; }

    /// <summary>The place in the scene to which goods fly.</summary>
    protected abstract SKPoint arrival { get; }

    /// <summary>
    /// The counter in the lobby's header that the strip replaces while it is open, because both show the same number; null for
    /// none.
    /// </summary>
    protected virtual Node? standsFor => null;

    /// <summary>Puts the strip beyond the edge of the screen at once.</summary>
    public void InitView()
    {
        _slider.Position = new SKPoint(0, hiddenY);
        _slider.Active = false;
        isOpen = false;
    }

    public void Slide(bool state)
    {
        isOpen = state;
        _slider.Tween().Kill();
        if (state)
        {
            _slider.Active = true;
            Replace(standsFor);
            OnOpening();
        }
        _slider
            .Tween()
            .MoveY(state ? 0 : hiddenY, slideTime, Ease.OutSine)
            .OnDone(() =>
            {
                _slider.Active = state;
                if (state)
                {
                    OnOpened();
                    return;
                }
                Replace(null);
                OnClosed();
            });
    }

    /// <summary>
    /// Slides the strip in for some seconds, and for longer while the amount that was won is still shown over it. If the strip
    /// is open already, its time starts anew.
    /// </summary>
    /// <param name="duration">The seconds for which the strip stays.</param>
    /// <param name="delay">The seconds until it comes. Its place is chosen at once, so that goods can set out for it.</param>
    public void SlideInAndOut(float duration, float delay = 0)
    {
        if (!_slider.Active)
            FindPlace();
        if (delay > 0)
            Timer.Delay(delay, Start);
        else
            Start();

        void Start()
        {
            FrameHooks.StopRoutine(_slideRoutine);
            _slideRoutine = FrameHooks.StartRoutine(Steps());
        }

        IEnumerator Steps()
        {
            if (!isOpen)
                Slide(true);
            var (wasCovered, wasMoment) = (Bg.C.popups.activePopup != null, GreatMoment.isOnShow);
            yield return Wait.Until(IsInTheWay, Math.Min(duration, Landing));
            var end = Scene.Clock.Time + duration - Landing;
            // Once the popup over the lobby has closed, the lobby itself shows the amount.
            while (Scene.Clock.Time < end && !IsInTheWay() && !(wasCovered && Bg.C.popups.activePopup == null))
                yield return null;
            yield return Wait.Until(() => IsDestroyed || IsInTheWay() || !PrizeAmount.IsShown(arrival));
            if (isOpen && !IsDestroyed)
                Slide(false);

            // The strip makes room for a great moment, but not for the one whose goods it shows.
            bool IsInTheWay() => !wasMoment && GreatMoment.isOnShow;
        }
    }

    /// <summary>The position in the scene that the middle of a part will have when the strip has slid in.</summary>
    protected SKPoint MiddleWhenOpen(Node part) => Node.WorldCenter + (part.WorldCenter - _slider.WorldCenter);

    private void Replace(Node? counter)
    {
        _replaced?.Alpha = 1;
        _replaced = counter;
        _replaced?.Alpha = 0;
    }

    protected virtual void OnOpening() { }

    protected virtual void OnOpened() { }

    protected virtual void OnClosed() { }

    /// <summary>
    /// Puts the strip where it covers the least of what can be read or pressed, as near to the middle as possible. The header
    /// below a lounge counts least, but is seen when the player leaves.
    /// </summary>
    private void FindPlace()
    {
        var popup = Bg.C.popups.activePopup;
        var header = ThingsIn(Bg.V.header);
        var isHeaderSeen = popup is not BgFeaturePopupBase;
        List<(SKRect Bounds, float Weight)> seen =
        [
            .. ThingsIn(popup),
            .. isHeaderSeen ? header : [],
            .. Node.Parent!.Children<MiniHeaderView>()
                .Where(strip => strip != this && strip.isOpen)
                .Select(strip => (strip.Node.WorldBounds, 1f)),
        ];
        Node.Position = new(0, Node.Position.Y);
        var middle = SKRect.Inflate(Node.WorldBounds, -Edge, -Edge);
        var most = (int)((Scene.Size.Width - middle.Width) / 2 / Step);
        var way = Enumerable
            .Range(0, 2 * most + 1)
            .Select(i => (i % 2 == 0 ? i / 2 : -(i + 1) / 2) * Step)
            .MinBy(x => (Covered(seen, x), Covered(header, x)));
        Node.Position = new(way / Node.Parent!.WorldScale, Node.Position.Y);

        float Covered(List<(SKRect Bounds, float Weight)> things, float x) =>
            things.Sum(thing =>
                thing.Weight
                * Overlap(thing.Bounds, SKRect.Create(middle.Left + x, middle.Top, middle.Width, middle.Height))
            );
    }

    /// <summary>Where a view has buttons, bars, texts and places to which goods fly, except for what the strip replaces.</summary>
    private List<(SKRect Bounds, float Weight)> ThingsIn(BgViewBehaviour? view)
    {
        if (view == null)
            return [];
        var replaced = standsFor;
        IEnumerable<Component> things =
        [
            .. view.Node.FindAll<Button>(),
            .. view.Node.FindAll<ProgressBar>(),
            .. view.Node.FindAll<GoodsTarget>(),
            .. view.Node.FindAll<BalanceItemView>(),
        ];
        return
        [
            .. things.Select(thing => thing.Node).Where(IsKept).Select(node => (node.WorldBounds, 1f)),
            .. view
                .Node.FindAll<Label>()
                .Where(label => label.Text != "" && IsKept(label.Node))
                .SelectMany(label =>
                    label.Layout.Lines.Select(line =>
                        (label.Node.ToWorld.MapRect(LettersOf(line, label.Layout.FontSize)), TextWeight)
                    )
                ),
        ];

        bool IsKept(Node node) => replaced == null || node != replaced && !node.IsBelow(replaced);

        // Lines are much higher than their letters.
        static SKRect LettersOf(TextLine line, float size) =>
            line.Bounds with
            {
                Top = line.Baseline - size * CapHeight,
                Bottom = line.Baseline,
            };
    }

    private static float Overlap(SKRect one, SKRect other)
    {
        var both = SKRect.Intersect(one, other);
        return Math.Max(0, both.Width) * Math.Max(0, both.Height);
    }

    private float hiddenY => hidesAbove ? -_slider.Height : _slider.Height;
}
