using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>
/// Dims a node, mostly because its feature isn't open to the player yet. When the feature opens before the player's
/// eyes, the node brightens and hops.
/// </summary>
public sealed class Awakening : Component
{
    private const double Sunrise = 0.4;
    private const float Hop = 10;

    private static readonly SKColor LaterName = Css.Color("#c0a07c");
    private static readonly SKColor NextName = Css.Color("#e2c9a6");

    private Daylight _light;

    /// <summary>The colour for the node's name, which is as bright as the node.</summary>
    public SKColor NameColor =>
        _light switch
        {
            Daylight.Full => Tone.Ivory,
            Daylight.Next => NextName,
            _ => LaterName,
        };

    /// <param name="light">How bright the node is from now on.</param>
    /// <param name="isNews">Whether the feature has just opened, so that the player should see the change.</param>
    public void Show(Daylight light, bool isNews = false)
    {
        if (light == _light && Node.Get<Dusk>() != null)
            return;
        _light = light;
        var dusk = Node.GetOrAdd<Dusk>();
        this.Tween().Kill();
        var (toLight, toColour) = Of(light);
        if (!isNews || !Node.IsActiveInTree)
        {
            (dusk.Light, dusk.Colour) = (toLight, toColour);
            return;
        }
        var (fromLight, fromColour) = (dusk.Light, dusk.Colour);
        this.Tween()
            .Number(
                0,
                1,
                Sunrise,
                share =>
                {
                    dusk.Light = fromLight + (toLight - fromLight) * (float)share;
                    dusk.Colour = fromColour + (toColour - fromColour) * (float)share;
                    Node.Offset = new SKPoint(0, light == Daylight.Full ? -4 * Hop * (float)(share * (1 - share)) : 0);
                }
            );
    }

    private static (float Light, float Colour) Of(Daylight light) =>
        light switch
        {
            Daylight.Full => (1, 1),
            Daylight.Next => (.72f, .55f),
            _ => (.42f, .4f),
        };
}
