using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Where a window stands at first, and how large.</summary>
public static class FirstPlace
{
    /// <summary>
    /// The reference size, larger where the display is denser: some systems count a window in pixels and leave that to
    /// the program. With its frame it stays in the room that the display has for windows.
    /// </summary>
    /// <param name="frame">What the title bar and the borders take on each side.</param>
    public static SKRectI Find(SKRectI room, SKRectI frame, float density)
    {
        var inner = new SKRectI(
            room.Left + frame.Left,
            room.Top + frame.Top,
            room.Right - frame.Right,
            room.Bottom - frame.Bottom
        );
        var (width, height) = (Scene.Reference.Width, Scene.Reference.Height);
        var scale = Math.Min(Math.Max(1, density), Math.Min(inner.Width / width, inner.Height / height));
        var size = new SKSizeI((int)(width * scale), (int)(height * scale));
        return SKRectI.Create(
            inner.Left + (inner.Width - size.Width) / 2,
            inner.Top + (inner.Height - size.Height) / 2,
            size.Width,
            size.Height
        );
    }
}
