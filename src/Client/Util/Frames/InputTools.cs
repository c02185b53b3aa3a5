namespace Kestrune.Client.Util;

/// <summary>The state of the mouse or finger in this frame.</summary>
public static class InputTools
{
    /// <summary>Whether the primary mouse button or a finger went down in this frame.</summary>
    public static bool IsDown => Pointer.WentDown;

    /// <summary>Whether the primary mouse button or a finger is down.</summary>
    public static bool IsTouching => Pointer.IsDown;

    public static bool IsUp => Pointer.WentUp;

    public static bool IsMoving => Pointer.HasMoved;

    private static Pointer Pointer => Scene.Current.System<Pointer>();
}
