using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A component of a carousel's page that wants to know how far from the middle its page stands.</summary>
public interface ICarouselPage
{
    /// <summary>0 in the middle, 1 a page to the right of it, -1 to the left.</summary>
    void OnPageMove(float distance);
}

/// <summary>Makes its page smaller and dimmer the further it stands from the middle.</summary>
public sealed class PageDepth : Component, ICarouselPage
{
    /// <summary>Size of a page that stands one place aside.</summary>
    public float SideScale { get; set; } = 0.84f;

    public float SideAlpha { get; set; } = 0.6f;

    public void OnPageMove(float distance)
    {
        var aside = Math.Min(1, MathF.Abs(distance));
        var scale = 1 + (SideScale - 1) * aside;
        Node.Scale = new SKPoint(scale, scale);
        Node.Alpha = 1 + (SideAlpha - 1) * aside;
    }
}
