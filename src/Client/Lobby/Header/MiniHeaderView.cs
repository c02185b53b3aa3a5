using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>A strip at the edge of the screen that slides in for a few seconds while goods fly to it.</summary>
public abstract class MiniHeaderView : BgViewBehaviour
{
    /// <summary>The seconds from the strip's opening until all goods have reached it.</summary>
    private const float Landing = 2.3f;

    /// <summary>The distance in units between the positions at which the strip can slide in.</summary>
    private const float Step = 26;

    [FromView]
    private readonly Node _slider = null!;

    private Routine? _slideRoutine;

    public bool isOpen { get; private set; }

    /// <summary>Whether the strip slides in from above the screen; otherwise it comes from below.</summary>
    protected abstract bool hidesAbove { get; }

    /// <summary>The seconds that the strip takes to slide in or out.</summary>
    protected abstract float slideTime { get; }

    /// <summary>The place in the scene to which goods fly.</summary>
    protected abstract SKPoint arrival { get; }

    /// <summary>The node that the strip may cover, because both show the same number; null for none.</summary>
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
            OnOpening();
        }
        _slider
            .Tween()
            .MoveY(state ? 0 : hiddenY, slideTime, Ease.OutSine)
            .OnDone(() =>
            {
                _slider.Active = state;
                if (state)
                    OnOpened();
                else
                    OnClosed();
            });
    }

    /// <summary>
    /// Slides the strip in for some seconds, and for longer while the amount that was won is still shown over it. If the strip
    /// is open already, its time starts anew.
    /// </summary>
    public void SlideInAndOut(float duration)
    {
        if (!isOpen)
            FindPlace();
        FrameHooks.StopRoutine(_slideRoutine);
        _slideRoutine = FrameHooks.StartRoutine(Steps());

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

    protected virtual void OnOpening() { }

    protected virtual void OnOpened() { }

    protected virtual void OnClosed() { }

    /// <summary>
    /// Puts the strip where it covers the least of the buttons and of other places where something is counted, as near to
    /// the middle as possible.
    /// </summary>
    private void FindPlace()
    {
        var popup = Bg.C.popups.activePopup;
        // Around a popup the lobby's header can be seen; only a feature's popup covers all of it.
        var below = popup is BgFeaturePopupBase ? null : Bg.V.header;
        SKRect[] taken =
        [
            .. ((BgViewBehaviour?[])[popup, below])
                .OfType<BgViewBehaviour>()
                .SelectMany(view => view.Node.FindAll<Button>().Select(button => button.Node).Concat(CountersOf(view)))
                .Where(node => standsFor == null || !node.IsBelow(standsFor) && node != standsFor)
                .Select(node => node.WorldBounds),
            .. Node.Parent!.Children<MiniHeaderView>()
                .Where(strip => strip != this && strip.isOpen)
                .Select(strip => strip.Node.WorldBounds),
        ];
        Node.Position = new(0, Node.Position.Y);
        var middle = Node.WorldBounds;
        var most = (int)((Scene.Size.Width - middle.Width) / 2 / Step);
        var way = Enumerable
            .Range(0, 2 * most + 1)
            .Select(i => (i % 2 == 0 ? i / 2 : -(i + 1) / 2) * Step)
            .MinBy(x =>
                taken.Sum(other =>
                    Overlap(other, SKRect.Create(middle.Left + x, middle.Top, middle.Width, middle.Height))
                )
            );
        Node.Position = new(way / Node.Parent!.WorldScale, Node.Position.Y);
    }

    private static IEnumerable<Node> CountersOf(BgViewBehaviour view) =>
        view
            .Node.FindAll<GoodsTarget>()
            .Select(target => target.Node)
            .Concat(view.Node.FindAll<BalanceItemView>().Select(balance => balance.Node));

    private static float Overlap(SKRect one, SKRect other)
    {
        var both = SKRect.Intersect(one, other);
        return Math.Max(0, both.Width) * Math.Max(0, both.Height);
    }

    private float hiddenY => hidesAbove ? -_slider.Height : _slider.Height;
}
