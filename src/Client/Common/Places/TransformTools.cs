using SkiaSharp;

namespace Kestrune.Client.Common;

/// <summary>
/// Gets and sets single coordinates of a node's position, scale and size. Positions are those in the scene or, where a method's
/// name says "Local", in the node's parent.
/// </summary>
public static class TransformTools
{
    public static float GetX(this Node t) => t.WorldPosition.X;

    public static float GetY(this Node t) => t.WorldPosition.Y;

    public static void SetX(this Node t, float value) => t.WorldPosition = new SKPoint(value, t.GetY());

    public static void SetY(this Node t, float value) => t.WorldPosition = new SKPoint(t.GetX(), value);

    public static float GetLocalX(this Node t) => t.LocalPosition.X;

    public static float GetLocalY(this Node t) => t.LocalPosition.Y;

    public static void SetLocalX(this Node t, float value) => t.LocalPosition = new SKPoint(value, t.GetLocalY());

    public static void SetLocalY(this Node t, float value) => t.LocalPosition = new SKPoint(t.GetLocalX(), value);

    public static void SetScaleX(this Node t, float value) => t.Scale = new SKPoint(value, t.Scale.Y);

    public static void SetScaleY(this Node t, float value) => t.Scale = new SKPoint(t.Scale.X, value);

    public static void SetScale(this Node t, float value) => t.SetScale(value, value);

    public static void SetScale(this Node t, float x, float y) => t.Scale = new SKPoint(x, y);

    public static float GetWidth(this Node t) => t.SizeDelta.Width;

    public static float GetHeight(this Node t) => t.SizeDelta.Height;
}
