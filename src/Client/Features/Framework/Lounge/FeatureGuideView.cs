namespace Kestrune.Client.Features.Framework;

/// <summary>A hand that points at something in a lounge, and what there is to say of it. Every lounge has one.</summary>
public sealed class FeatureGuideView : LoungeModule<FeatureControllerBase>
{
    [FromView]
    private readonly Node _hand = null!;

    [FromView]
    private readonly Panel _bubble = null!;

    [FromView]
    private readonly Label _bubbleText = null!;

    public bool isActive => _hand.Active;

    /// <summary>Stays until it is told otherwise.</summary>
    public void Point(Node at, string textKey, params object?[] arguments)
    {
        _hand.Active = _bubble.Node.Active = true;
        _hand.WorldPosition = at.WorldCenter;
        PlaceBubble();
        services.LocaliseText(_bubbleText, textKey, arguments);
        Node.Get<Animator>()!.Play("point");
    }

    public void Hide() => _hand.Active = _bubble.Node.Active = false;

    protected override void OnModel() => Hide();

    /// <summary>Below the hand, and within the lounge.</summary>
    private void PlaceBubble()
    {
        const float margin = 20;
        var half = _bubble.Node.Width / 2;
        var hand = _hand.LocalPosition;
        var below = hand.Y + _hand.Height + _bubble.Node.Height / 2;
        _bubble.Node.LocalPosition = new(
            Math.Clamp(hand.X, half + margin, Node.Width - half - margin),
            below + margin < Node.Height - _bubble.Node.Height / 2
                ? below
                : hand.Y - _bubble.Node.Height / 2 - margin
        );
    }
}
