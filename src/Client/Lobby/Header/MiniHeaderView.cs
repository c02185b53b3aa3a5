using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>A strip at the edge of the screen that slides in for a few seconds while goods fly to it.</summary>
public abstract class MiniHeaderView : BgViewBehaviour
{
    /// <summary>The seconds from the strip's opening until all goods have reached it.</summary>
    private const float Landing = 2.3f;

    /// <summary>The seconds for which an amount can be read after it has last grown.</summary>
    private const float ReadTime = 1.5f;

    /// <summary>The distance in units between the positions at which the strip can slide in.</summary>
    private const float Step = 10;

    /// <summary>The width in units that should stay free on each side of the strip.</summary>
    private const float Gap = 12;

    /// <summary>The height of a capital letter, as a share of the type size.</summary>
    private const float CapHeight = 0.62f;

    [FromView]
    private readonly Node _slider = null!;

    [FromView]
    private readonly Label _won = null!;

    private Routine? _slideRoutine;
    private Node? _replaced;
    private long _sum;
    private double _readUntil;

    /// <summary>Whether any strip can be seen, even if it is just sliding out.</summary>
    public static bool IsAnySeen => Bg.V.effectsLayer.FindAll<MiniHeaderView>().Exists(strip => strip._slider.Active);

    public bool isOpen { get; private set; }

    /// <summary>Whether the strip slides in from above the screen; otherwise it comes from below.</summary>
    protected abstract bool hidesAbove { get; }

    /// <summary>The seconds that the strip takes to slide in or out.</summary>
    protected abstract float slideTime { get; }

    /// <summary>
    /// The counter in the lobby's header that the strip replaces while it is open, because both show the same number; null for
    /// none.
    /// </summary>
    protected virtual Node? standsFor => null;

    /// <summary>The open strip at a place in the scene; null for none.</summary>
    public static MiniHeaderView? At(SKPoint place) =>
        Bg
            .V.effectsLayer.FindAll<MiniHeaderView>()
            .Find(strip => strip.isOpen && strip.Node.WorldBounds.Contains(place));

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
            ClearWon();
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
    /// Slides the strip in for some seconds, and for longer while the player reads how much has arrived. If the strip is open
    /// already, its time starts anew.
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
            var wasCovered = Bg.C.popups.activePopup != null;
            yield return Wait.Seconds(Math.Min(duration, Landing));
            // Once the popup over the lobby has closed, the lobby itself shows the amount.
            yield return Wait.Until(
                () => wasCovered && Bg.C.popups.activePopup == null,
                Math.Max(0, duration - Landing)
            );
            while (!IsDestroyed && Scene.Clock.Time < _readUntil)
                yield return Wait.Seconds(_readUntil - Scene.Clock.Time);
            if (isOpen && !IsDestroyed)
                Slide(false);
        }
    }

    /// <summary>Adds arrived goods to the amount, such as "+250", that the strip shows beside the player's total.</summary>
    public void ShowWon(long amount)
    {
        _sum += amount;
        _won.Text = $"+{Currency.Long(_sum)}";
        _readUntil = Scene.Clock.Time + ReadTime;
    }

    /// <summary>Removes the amount of the goods that have arrived.</summary>
    protected void ClearWon()
    {
        _sum = 0;
        _won.Text = "";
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
    /// Puts the strip where nothing that can be read or pressed lies below it, as near to the middle as possible. The strip is
    /// so low that the edges of all lounges have such places; elsewhere it covers the least.
    /// </summary>
    private void FindPlace()
    {
        var popup = Bg.C.popups.activePopup;
        SKRect[] seen =
        [
            .. ThingsIn(popup?.Node),
            // A lounge hides all that is behind it.
            .. popup is BgFeaturePopupBase ? [] : ThingsIn(Bg.V.backLayer),
            .. Node.Parent!.Children<MiniHeaderView>()
                .Where(strip => strip != this && strip._slider.Active)
                .Select(strip => strip.Node.WorldBounds),
        ];
        Node.Position = new(0, Node.Position.Y);
        var middle = SKRect.Inflate(Node.WorldBounds, Gap, 0);
        var most = (int)((Scene.Size.Width - middle.Width) / 2 / Step);
        var way = Enumerable
            .Range(0, 2 * most + 1)
            .Select(i => (i % 2 == 0 ? i / 2 : -(i + 1) / 2) * Step)
            .MinBy(x =>
                seen.Sum(thing =>
                    Overlap(thing, SKRect.Create(middle.Left + x, middle.Top, middle.Width, middle.Height))
                )
            );
        Node.Position = new(way / Node.Parent!.WorldScale, Node.Position.Y);
    }

    /// <summary>Where buttons, counters and letters are, except for the counter that the strip replaces.</summary>
    private IEnumerable<SKRect> ThingsIn(Node? view)
    {
        if (view == null)
            return [];
        var replaced = standsFor;
        IEnumerable<Component> things = [.. view.FindAll<Button>(), .. view.FindAll<GoodsTarget>()];
        return things
            .Where(IsKept)
            .Select(thing => thing.Node.WorldBounds)
            .Concat(view.FindAll<Label>().Where(IsKept).SelectMany(LettersOf));

        bool IsKept(Component thing) => replaced == null || thing.Node != replaced && !thing.Node.IsBelow(replaced);
    }

    /// <summary>Where the letters of a text's lines are, which are much lower than the lines.</summary>
    private static IEnumerable<SKRect> LettersOf(Label label) =>
        label.Text == ""
            ? []
            : label.Layout.Lines.Select(line =>
                label.Node.ToWorld.MapRect(
                    line.Bounds with
                    {
                        Top = line.Baseline - label.Layout.FontSize * CapHeight,
                        Bottom = line.Baseline,
                    }
                )
            );

    private static float Overlap(SKRect one, SKRect other)
    {
        var both = SKRect.Intersect(one, other);
        return Math.Max(0, both.Width) * Math.Max(0, both.Height);
    }

    private float hiddenY => hidesAbove ? -_slider.Height : _slider.Height;
}
