namespace Kestrune.Client.Util;

/// <summary>The state of the mouse or finger in this frame.</summary>
public static class InputTools
{
    /// <summary>Whether the pointer was pressed in this frame.</summary>
    public static bool IsDown => Pointer.WentDown;

    /// <summary>Whether the pointer is pressed.</summary>
    public static bool IsTouching => Pointer.IsDown;

    public static bool IsUp => Pointer.WentUp;

    public static bool IsMoving => Pointer.HasMoved;

    private static Pointer Pointer => Scene.Current.System<Pointer>();
}
