using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Computes the position and size with which a window opens.</summary>
public static class FirstPlace
{
    /// <summary>
    /// Returns the place of the window without its frame: in the middle of the given room, and as large as
    /// <see cref="Scene.Reference"/> times the density, or smaller where that doesn't fit.
    /// </summary>
    /// <param name="frame">The width of the title bar and of the borders, for each side.</param>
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
