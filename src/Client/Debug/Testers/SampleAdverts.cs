/*
 * Serves adverts from a bundled view instead of a network. The constructor's frame hook announces
 * one advert of each kind through onLoaded; Show then reports the payment, runs a countdown, and
 * lets its local End tidy up and announce that kind again. The flag _isShown makes IsReady false
 * for both kinds meanwhile.
 */
namespace Kestrune.Client.Debug;

/// <summary>Adverts for developers: a dark screen that counts down some seconds, and can be closed. Each earns a cent.</summary>
public sealed class SampleAdverts : IAdverts
{
    private const int Length = 5;

    private bool _isShown;

    public SampleAdverts() =>
        FrameHooks.OnEnterFrame(() =>
        {
            onLoaded.Raise(Create(isRewarded: true));
            onLoaded.Raise(Create(isRewarded: false));
        });

    public Signal<Advert> onLoaded { get; } = new();

    public Signal<Advert> onPaid { get; } = new();

    public bool IsReady(bool isRewarded) => !_isShown;

    public void Show(bool isRewarded, Action<AdvertEnd> onEnd)
    {
        _isShown = true;
        onPaid.Raise(Create(isRewarded));
        var view = BgAssetsCollection.shipped.Template("sampleAdvert")!.Create(Bg.V.floatLayer);
        var (text, isOver) = (view.Descendant("left")!.Get<TextField>()!, false);
        var frame = view.Find<ColoredFrame>()!;
        frame.headerScale = 0.25f;
        var timer = new Timer(1, Length);
        view.Descendant("leave")!.Get<Button>()!.OnClick.Add(() => End(AdvertEnd.LeftEarly));
        timer.onRepeat += ShowTime;
        timer.onComplete += () => End(AdvertEnd.Watched);
        timer.Start();
        ShowTime();

        void ShowTime()
        {
            text.text = $"{timer.remainingCount}";
            // The cast keeps the fraction: with 3 of 5 seconds left the footer is at 0.6, where
            // integer division would give 0.
            frame.footerScale = (float)timer.remainingCount / Length;
        }

        void End(AdvertEnd end)
        {
            // The button and the timer both lead here; only the first counts, so onEnd runs once
            // per advert.
            if (isOver)
                return;
            (isOver, _isShown) = (true, false);
            timer.Clear();
            view.Destroy();
            onEnd(end);
            onLoaded.Raise(Create(isRewarded));
        }
    }

    private static Advert Create(bool isRewarded) => new(isRewarded, "sample", "sampleAdvert", 0.01, "estimated");
}
