/*
 * Sets an icon and a text, shifts the node and plays its animation once; the node is then
 * destroyed, so an instance serves for a single call of InitIndicator.
 */
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>A small text such as "+7" that rises from the dice and fades.</summary>
public class DiceSumIndicatorView : Component
{
    private const string ANIMATION_NAME_FADE_UP = "fadeUp";

    [FromView]
    private readonly Picture _itemIcon = null!;

    [FromView]
    private readonly TextField _sumDiceAmount = null!;

    public SKPoint offSetPosition { get; set; }

    public void InitIndicator(string text, Sprite? icon)
    {
        _itemIcon.Sprite = icon;
        _sumDiceAmount.text = text;
        // The offset is added to the place that the node already has.
        Node.Position += offSetPosition;
        Run(Rise());
    }

    private System.Collections.IEnumerator Rise()
    {
        yield return Node.Get<Animator>()!.PlayOnce(ANIMATION_NAME_FADE_UP);
        Node.Destroy();
    }
}
