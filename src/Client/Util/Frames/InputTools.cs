namespace Kestrune.Client.Util;

/// <summary>What the mouse or a finger did in this frame.</summary>
public static class InputTools
{
    /// <summary>It went down.</summary>
    public static bool IsDown => Pointer.WentDown;

    /// <summary>It is held.</summary>
    public static bool IsTouching => Pointer.IsDown;

    public static bool IsUp => Pointer.WentUp;

    public static bool IsMoving => Pointer.HasMoved;

    private static Pointer Pointer => Scene.Current.System<Pointer>();
}
