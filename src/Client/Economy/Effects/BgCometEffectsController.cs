using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>Lets coins, packs and other received goods fly to where they are counted.</summary>
public partial class BgCometEffectsController : IEffectsController
{
    /// <summary>The units of the scene for a distance of 1 in a <see cref="CircleBurst"/>.</summary>
    private const float Spread = 72;

    private const float CoinScale = 0.5f;
    private const float TopicalDelay = 0.4f;
    private const float HeaderTime = 3;
    private const float HeaderDelay = 0.4f;

    public BgCometEffectsController()
    {
        controller = new CometEffectsController(this);
    }

    /// <summary>Moves pictures along trails, which are found by their names.</summary>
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

    /// <summary>
    /// Lets coins burst out of a place and fly to the balance, or to the middle of the screen when no balance can be shown.
    /// </summary>
    /// <param name="startPosition">The point of the scene where the flight starts.</param>
    /// <param name="coins">The value of the coins, and how they fly.</param>
    /// <param name="onCoinsCreated">Called when all coins are in the air.</param>
    /// <param name="onTweenCompleted">Called when the last piece has arrived.</param>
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
                // Where no balance is shown, no amount rises either.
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

    /// <summary>Lets a feature's items burst out of one place and fly to another.</summary>
    /// <inheritdoc cref="CreateCoinBurst"/>
    /// <param name="picture">The picture that the items show, when it isn't the template's own.</param>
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

    /// <summary>Lets items grow out of a place onto a circle around it, one after another, and vanish there.</summary>
    /// <param name="template">The template from which each item is created.</param>
    /// <param name="startPosition">The place where the items start.</param>
    /// <param name="burst">How many items there are, and how they move.</param>
    /// <param name="picture">The picture that the items show, when it isn't the template's own.</param>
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
                .After(burst.StayTime)
                .OnDone(() => Bg.C.pooling.Despawn(item));
            if (burst.FadesOut && item.Find<Picture>() is { } image)
                image.Tween().Color(image.Color.WithAlpha(0), burst.ExitTime, burst.ExitEase).After(burst.StayTime);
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
            // Only the first piece carries the amount, which stands for all of them.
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

    /// <summary>
    /// The place of the balance in the open popup or, without a popup, in the lobby; null when no balance is shown there.
    /// </summary>
    private static SKPoint? FindCoinTarget()
    {
        BgViewBehaviour? view = Bg.C.popups.activePopup;
        view ??= Bg.V.lobby;
        return view is { isDisplayed: true } ? (view as ICoinTarget)?.coinTarget : null;
    }
}
