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

    /// <summary>Coins burst out of a place and fly to the balance that is on screen, one more with each frame.</summary>
    /// <param name="startPosition">In the scene, as all places here.</param>
    /// <param name="coins">How they fly, and what they are worth.</param>
    /// <param name="onCoinsCreated">All of them are in the air.</param>
    /// <param name="onTweenCompleted">The last one has arrived.</param>
    public void CreateCoinBurst(
        SKPoint startPosition,
        PrizeFlight coins,
        Action? onCoinsCreated = null,
        Action? onTweenCompleted = null
    )
    {
        FrameHooks.StartRoutine(Fly());

        IEnumerator Fly()
        {
            var target = FindCoinTarget();
            if (target == null && Bg.V.lobby?.GetMiniHeader() is { } header)
            {
                header.SlideInAndOut(HeaderTime);
                yield return Wait.Seconds(HeaderDelay);
                target = header.balanceItemView.coinIconPosition;
            }
            Bg.C.sound.PlaySfx("SOUND_COIN_TRAIL");
            yield return Burst(
                // Where no balance is shown, nothing is said of it.
                target == null
                    ? coins with
                    {
                        Prize = null,
                    }
                    : coins,
                () => Bg.C.pooling.Spawn(Bg.assets.templates.challengeHeaderCoin.Get()!, startPosition),
                target ?? Middle,
                Bg.C.pooling.Despawn,
                onCoinsCreated,
                onTweenCompleted
            );
        }
    }

    /// <summary>Things of a feature burst out of a place of the game and fly to another.</summary>
    /// <inheritdoc cref="CreateCoinBurst"/>
    /// <param name="picture">What they show, when it isn't the template's own.</param>
    public void CreateTopicalCometBurst(
        Template template,
        SKPoint startPosition,
        SKPoint endPosition,
        PrizeFlight items,
        Action? onCreated = null,
        Action? onTweenCompleted = null,
        Sprite? picture = null
    )
    {
        FrameHooks.StartRoutine(Fly());

        IEnumerator Fly()
        {
            yield return Wait.Seconds(TopicalDelay);
            yield return Burst(
                items,
                () => SpawnInGame(template, startPosition, picture),
                endPosition,
                item => item.Destroy(),
                onCreated,
                onTweenCompleted
            );
        }
    }

    /// <summary>Things grow out of a place of the game, one after another, onto a circle around it, and vanish there.</summary>
    /// <param name="template">What each of them is a copy of.</param>
    /// <param name="startPosition">Where they come from.</param>
    /// <param name="burst">How many, and how they move.</param>
    /// <param name="picture">What they show, when it isn't the template's own.</param>
    public void CreateBurstOnCircle(Template template, SKPoint startPosition, CircleBurst burst, Sprite? picture = null)
    {
        FrameHooks.StartRoutine(Grow());

        IEnumerator Grow()
        {
            foreach (var way in burst.Ways)
            {
                var item = SpawnInGame(template, startPosition, picture);
                item.Scale = SKPoint.Empty;
                item.Tween().Scale(burst.Scale, burst.Seconds, burst.ScaleEase);
                var place = startPosition + new SKPoint(way.X * Spread, way.Y * Spread);
                item.Tween().MoveWorld(place, burst.Seconds, burst.Ease).OnDone(() => Leave(item));
                yield return Wait.Seconds(burst.Gap);
            }
        }

        void Leave(Node item)
        {
            item.Tween()
                .Scale(burst.EndScale, burst.ExitTime, burst.ExitEase)
                .After(burst.Rest)
                .OnDone(() => Bg.C.pooling.Despawn(item));
            if (burst.FadesOut && item.Find<Picture>() is { } image)
                image.Tween().Color(image.Color.WithAlpha(0), burst.ExitTime, burst.ExitEase).After(burst.Rest);
        }
    }

    private static Node SpawnInGame(Template template, SKPoint place, Sprite? picture)
    {
        var item = Bg.C.pooling.Spawn(template, place, Bg.V.gameEffectsLayer);
        if (picture != null)
            item.Find<Picture>()!.Sprite = picture;
        return item;
    }

    private static IEnumerator Burst(
        PrizeFlight flight,
        Func<Node> spawn,
        SKPoint end,
        Action<Node> leave,
        Action? created,
        Action? arrived
    )
    {
        for (var i = 0; i < flight.Pieces; i++)
        {
            var piece = spawn();
            piece.Scale = new SKPoint(CoinScale, CoinScale);
            var isLast = i == flight.Pieces - 1;
            // The first one speaks for all of them.
            (i == 0 ? flight : flight with { Prize = null, Counted = null }).Send(
                piece,
                end,
                () =>
                {
                    leave(piece);
                    if (isLast)
                        arrived?.Invoke();
                }
            );
            yield return null;
        }
        created?.Invoke();
    }

    private static SKPoint Middle => new(Scene.Current.Size.Width / 2, Scene.Current.Size.Height / 2);

    /// <summary>The balance of the popup that is open; without one, that of the lobby.</summary>
    private static SKPoint? FindCoinTarget()
    {
        BgViewBehaviour? view = Bg.C.popups.activePopup;
        view ??= Bg.V.lobby;
        return view is { isDisplayed: true } ? (view as ICoinTarget)?.coinTarget : null;
    }
}
