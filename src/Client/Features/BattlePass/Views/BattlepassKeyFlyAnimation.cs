using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>Lets keys or coins fly in a curve from one thing in the lounge to another.</summary>
public sealed class BattlepassKeyFlyAnimation : BattlepassLoungeModuleBase
{
    private const int numberOfKeys = 5;
    private const float timeBetweenKeys = 0.1f;
    private const float flyDuration = 1;
    private const float keyScaleMultiplier = 1.5f;
    private const float startScale = 0.5f;
    private const float positionJitter = 10;

    private readonly Chance _chance = new(5);

    /// <summary>The name of the node in the lounge from which the pictures fly.</summary>
    public string From { get; set; } = "";

    /// <summary>The name of the node in the lounge to which the pictures fly.</summary>
    public string To { get; set; } = "";

    /// <summary>The name of the picture that flies.</summary>
    public string Picture { get; set; } = "battlepass-key";

    /// <summary>
    /// The distance of the curve's control point from the middle of the straight line between start and end. The curve itself
    /// bends half as far.
    /// </summary>
    public SKPoint CurveOffset { get; set; } = new(100, 100);

    /// <summary>Raised when a picture has landed.</summary>
    public Signal OnAnimationComplete { get; } = new();

    public void PlayKeyFlyAnimation() => services.StartRoutine(FlyKeysRoutine());

    public IEnumerator FlyKeysRoutine()
    {
        if (controller.popup?.Node is not { } lounge)
            yield break;
        if (lounge.Descendant(From) is not { } from || lounge.Descendant(To) is not { } to)
            yield break;
        for (var key = 0; key < numberOfKeys; key++)
        {
            Launch(lounge, from, to);
            yield return Wait.Seconds(timeBetweenKeys);
        }
    }

    private void Launch(Node lounge, Node from, Node to)
    {
        var key = new Node("key", lounge) { Hittable = false, Size = new(60, 60) };
        key.Add(new Picture { Sprite = Bg.assets.content.Sprite(Picture), Shadow = .45f });
        var start =
            from.WorldCenter
            + new SKPoint(_chance.Next(-positionJitter, positionJitter), _chance.Next(-positionJitter, positionJitter));
        var end = to.WorldCenter;
        var bend = new SKPoint((start.X + end.X) / 2 + CurveOffset.X, (start.Y + end.Y) / 2 + CurveOffset.Y);
        Place(0);
        key.Tween().Number(0, 1, flyDuration, way => Place((float)way));
        key.Tween()
            .Sequence()
            .Append(key.Tween().Scale(keyScaleMultiplier, flyDuration / 2, Ease.InOutSine, from: startScale))
            .Append(key.Tween().Scale(1, flyDuration / 2, Ease.InOutSine))
            .Call(() =>
            {
                key.Destroy();
                OnAnimationComplete.Raise();
            });

        void Place(float t) =>
            key.WorldPosition = new(Curve(t, start.X, bend.X, end.X), Curve(t, start.Y, bend.Y, end.Y));
    }

    private static float Curve(float t, float start, float bend, float end) =>
        (1 - t) * (1 - t) * start + 2 * t * (1 - t) * bend + t * t * end;
}
