using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

public enum InGameLandOnSpotIconState
{
    /// <summary>The point can be reached.</summary>
    enable = 0,

    /// <summary>The opponent holds it.</summary>
    disable = 1,

    /// <summary>The player has reached it; the server will pay.</summary>
    readyForDelivery = 2,
}

/// <summary>What can be earned on a point of the board.</summary>
public sealed class InGameLandOnSpotIconView : Component
{
    public const float DeliveryTime = 1;

    private static readonly Dictionary<InGameLandOnSpotIconState, string> Animations = new()
    {
        [InGameLandOnSpotIconState.enable] = "enable",
        [InGameLandOnSpotIconState.disable] = "disable",
        [InGameLandOnSpotIconState.readyForDelivery] = "ready_for_delivery",
    };

    [FromView]
    private readonly Picture _icon = null!;

    [FromView]
    private readonly Node _booster = null!;

    private InGameLandOnSpotIconState? _state;

    public void Init(Sprite icon, bool isBoosted)
    {
        _icon.Sprite = icon;
        _booster.Active = isBoosted;
    }

    /// <summary>The point hangs from the upper edge.</summary>
    public void Hang() => Node.Position = new SKPoint(Node.Position.X, -Node.Position.Y);

    public void SetState(InGameLandOnSpotIconState state)
    {
        if (_state == state)
            return;
        _state = state;
        Node.Get<Animator>()!.Play(Animations[state]);
    }

    /// <summary>Flies to the panel that counts it, above the whole board.</summary>
    public IEnumerator Deliver(Node target)
    {
        Node.Get<Animator>()!.Play("deliver");
        Node.MoveTo(Bg.V.gameEffectsLayer, keepWorldPlace: true);
        yield return Node.Tween().MoveWorld(target.WorldCenter, DeliveryTime, Ease.InSine);
        Node.Destroy();
    }
}
