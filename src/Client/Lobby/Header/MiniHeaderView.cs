using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>A strip at the edge of the screen that slides in for a few seconds while goods fly to it.</summary>
public abstract class MiniHeaderView : BgViewBehaviour
{
    /// <summary>Seconds after which all that it was called for has come.</summary>
    private const float Landing = 2.3f;

    [FromView]
    private readonly Node _slider = null!;

    private Routine? _slideRoutine;

    public bool isOpen { get; private set; }

    /// <summary>True when it hides above the screen, false when below.</summary>
    protected abstract bool hidesAbove { get; }

    /// <summary>Seconds.</summary>
    protected abstract float slideTime { get; }

    /// <summary>Hides it, ready to be called in.</summary>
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

    /// <summary>Shows it for so many seconds; while it is open, these begin anew.</summary>
    public void SlideInAndOut(float duration)
    {
        FrameHooks.StopRoutine(_slideRoutine);
        _slideRoutine = FrameHooks.StartRoutine(Steps());

        IEnumerator Steps()
        {
            if (!isOpen)
                Slide(true);
            var (wasCovered, wasMoment) = (Bg.C.popups.activePopup != null, GreatMoment.isOnShow);
            yield return Wait.Until(IsInTheWay, Math.Min(duration, Landing));
            // When the popup over which it came has left, the lobby counts by itself.
            var end = Scene.Clock.Time + duration - Landing;
            while (Scene.Clock.Time < end && !IsInTheWay() && !(wasCovered && Bg.C.popups.activePopup == null))
                yield return null;
            if (isOpen && !IsDestroyed)
                Slide(false);

            // The next great moment begins when the goods of the last one have come.
            bool IsInTheWay() => !wasMoment && GreatMoment.isOnShow;
        }
    }

    /// <summary>Where the middle of something on it is when it has come in.</summary>
    protected SKPoint RestOf(Node part) => Node.WorldCenter + (part.WorldCenter - _slider.WorldCenter);

    protected virtual void OnOpening() { }

    protected virtual void OnOpened() { }

    protected virtual void OnClosed() { }

    private float hiddenY => hidesAbove ? -_slider.Height : _slider.Height;
}
