using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>Coins, packs and other things that fly to their place when they are received.</summary>
public partial class BgCometEffectsController : IEffectsController
{
    /// <summary>Callers measure how far a burst spreads in these, in units of the scene.</summary>
    private const float Spread = 72;

    private const float CoinScale = 0.5f;
    private const float TopicalDelay = 0.4f;
    private const float HeaderTime = 3;
    private const float HeaderDelay = 0.4f;

    public BgCometEffectsController()
    {
        controller = new CometEffectsController(this);
    }

    /// <summary>Flies the trails that have names.</summary>
    public CometEffectsController controller { get; }

    Node IEffectsController._container => Bg.V.effectsLayer;

    Routine IEffectsController.StartRoutine(IEnumerator routine) => FrameHooks.StartRoutine(routine);

    void IEffectsController.StopRoutine(Routine handle) => FrameHooks.StopRoutine(handle);

    CometTrail? IEffectsController.GetTemplate(string name) =>
        (
            name switch
            {
                "hourlyBonus" => Bg.assets.templates.coin,
                "xpStar" => Bg.assets.templates.star,
                "firefly" => Bg.assets.templates.firefly,
                "endGameCoin" => Bg.assets.templates.endGameCoin,
                "challengeHeaderCoin" => Bg.assets.templates.challengeHeaderCoin,
                _ => null,
            }
        )?.Instantiate<CometTrail>();

    /// <summary>Coins burst out of a place and fly to the balance that is on screen.</summary>
    /// <param name="startPosition">In the scene, as all places here.</param>
    /// <param name="coinsAmount">One comes with each frame.</param>
    /// <param name="durationA">Seconds in which they burst apart.</param>
    /// <param name="durationB">Seconds in which each one flies on.</param>
    /// <param name="easeA">How they burst apart.</param>
    /// <param name="easeB">How they fly on.</param>
    /// <param name="radius">How far they burst apart, in parts of 72 units.</param>
    /// <param name="onCoinsCreated">All of them are in the air.</param>
    /// <param name="onTweenCompleted">The last one has arrived.</param>
    public void CreateCoinBurst(
        SKPoint startPosition,
        int coinsAmount,
        float durationA,
        float durationB,
        Ease easeA,
        Ease easeB,
        float radius,
        Action? onCoinsCreated = null,
        Action? onTweenCompleted = null
    )
    {
        FrameHooks.StartRoutine(Burst());

        IEnumerator Burst()
        {
            var target = FindCoinTarget();
            if (target == null && Bg.V.lobby?.GetMiniHeader() is { } header)
            {
                header.SlideInAndOut(HeaderTime);
                yield return Wait.Seconds(HeaderDelay);
                target = header.balanceItemView.coinIconPosition;
            }
            Bg.C.sound.PlaySfx("SOUND_COIN_TRAIL");
            for (var i = 0; i < coinsAmount; i++)
            {
                var coin = Bg.C.pooling.Spawn(Bg.assets.templates.challengeHeaderCoin.Get()!, startPosition);
                var isLast = i == coinsAmount - 1;
                Send(
                    coin,
                    startPosition + Scatter(radius),
                    target ?? Middle,
                    (durationA, easeA),
                    (durationB, easeB),
                    () =>
                    {
                        Bg.C.pooling.Despawn(coin);
                        if (isLast)
                            onTweenCompleted?.Invoke();
                    }
                );
                yield return null;
            }
            onCoinsCreated?.Invoke();
        }
    }

    /// <summary>Things of a feature burst out of a place of the game and fly to another.</summary>
    /// <inheritdoc cref="CreateCoinBurst"/>
    /// <param name="picture">What they show, when it isn't the template's own.</param>
    public void CreateTopicalCometBurst(
        Template template,
        SKPoint startPosition,
        SKPoint endPosition,
        int itemAmount,
        float durationA,
        float durationB,
        Ease easeA,
        Ease easeB,
        float radius,
        Action? onCreated = null,
        Action? onTweenCompleted = null,
        Sprite? picture = null
    )
    {
        FrameHooks.StartRoutine(Burst());

        IEnumerator Burst()
        {
            yield return Wait.Seconds(TopicalDelay);
            for (var i = 0; i < itemAmount; i++)
            {
                var item = Bg.C.pooling.Spawn(template, startPosition, Bg.V.gameEffectsLayer);
                if (picture != null)
                    item.Find<Picture>()!.Sprite = picture;
                var isLast = i == itemAmount - 1;
                Send(
                    item,
                    startPosition + Scatter(radius),
                    endPosition,
                    (durationA, easeA),
                    (durationB, easeB),
                    () =>
                    {
                        item.Destroy();
                        if (isLast)
                            onTweenCompleted?.Invoke();
                    }
                );
                yield return null;
            }
            onCreated?.Invoke();
        }
    }

    /// <summary>Things grow out of a place of the game, one after another, onto a circle around it, and vanish there.</summary>
    /// <param name="template">What each of them is a copy of.</param>
    /// <param name="amount">How many.</param>
    /// <param name="ease">How they move.</param>
    /// <param name="scaleEase">How they grow.</param>
    /// <param name="fadeOut">They also fade while they vanish.</param>
    /// <param name="fadeEase">How they fade.</param>
    /// <param name="randomizeAngles">False spreads them evenly.</param>
    /// <param name="startPosition">Where they come from.</param>
    /// <param name="delayDuration">Seconds from one to the next.</param>
    /// <param name="speed">Seconds that each one moves.</param>
    /// <param name="scaleStart">They always grow from nothing.</param>
    /// <param name="scaleEnd">Their size on the circle.</param>
    /// <param name="mean">Radius of the circle, in parts of 72 units.</param>
    /// <param name="strDev">How much the radius varies.</param>
    /// <param name="postExitDelay">Seconds that they stay.</param>
    /// <param name="scaleOnExit">Their size at the end.</param>
    /// <param name="exitDuration">Seconds in which they vanish.</param>
    /// <param name="exitScaleEase">How their size changes then.</param>
    /// <param name="addedAngle">Turns the circle.</param>
    /// <param name="picture">What they show, when it isn't the template's own.</param>
    public void CreateBurstOnCircle(
        Template template,
        int amount,
        Ease ease,
        Ease scaleEase,
        bool fadeOut,
        Ease fadeEase,
        bool randomizeAngles,
        SKPoint startPosition,
        float delayDuration,
        float speed,
        float scaleStart,
        float scaleEnd,
        float mean,
        float strDev,
        float postExitDelay,
        float scaleOnExit,
        float exitDuration,
        Ease exitScaleEase,
        float addedAngle,
        Sprite? picture = null
    )
    {
        FrameHooks.StartRoutine(Burst());

        IEnumerator Burst()
        {
            foreach (var way in MathTools.GetRandomPointsOnCircle(amount, mean, strDev, randomizeAngles, addedAngle))
            {
                var item = Bg.C.pooling.Spawn(template, startPosition, Bg.V.gameEffectsLayer);
                if (picture != null)
                    item.Find<Picture>()!.Sprite = picture;
                item.Scale = SKPoint.Empty;
                item.Tween().Scale(scaleEnd, speed, scaleEase);
                var place = startPosition + new SKPoint(way.X * Spread, way.Y * Spread);
                item.Tween().MoveWorld(place, speed, ease).OnDone(() => Leave(item));
                yield return Wait.Seconds(delayDuration);
            }
        }

        void Leave(Node item)
        {
            item.Tween()
                .Scale(scaleOnExit, exitDuration, exitScaleEase)
                .After(postExitDelay)
                .OnDone(() => Bg.C.pooling.Despawn(item));
            if (fadeOut && item.Find<Picture>() is { } image)
                image.Tween().Color(image.Color.WithAlpha(0), exitDuration, fadeEase).After(postExitDelay);
        }
    }

    private static SKPoint Middle => new(Scene.Current.Size.Width / 2, Scene.Current.Size.Height / 2);

    private static SKPoint Scatter(float radius) => new(Between(radius), Between(radius));

    private static float Between(float radius) => (2 * Random.Shared.NextSingle() - 1) * radius * Spread;

    /// <summary>The balance of the popup that is open; without one, that of the lobby.</summary>
    private static SKPoint? FindCoinTarget()
    {
        BgViewBehaviour? view = Bg.C.popups.activePopup;
        view ??= Bg.V.lobby;
        return view is { isDisplayed: true } ? (view as ICoinTarget)?.coinTarget : null;
    }

    /// <summary>Flies a thing over a place near its start to its end.</summary>
    private static void Send(
        Node thing,
        SKPoint over,
        SKPoint end,
        (float Duration, Ease Ease) first,
        (float Duration, Ease Ease) second,
        Action arrived
    )
    {
        thing.Scale = new SKPoint(CoinScale, CoinScale);
        thing
            .Tween()
            .MoveWorld(over, first.Duration, first.Ease)
            .OnDone(() => thing.Tween().MoveWorld(end, second.Duration, second.Ease).OnDone(arrived));
    }
}
