namespace Kestrune.Client.Features.Framework;

/// <summary>How far a bar has come that games fill.</summary>
/// <param name="Items">In it now.</param>
/// <param name="Size">Items that fill it.</param>
public sealed record BarState(int Items, int Size)
{
    /// <returns>None when nothing fills it.</returns>
    public static BarState? Create(int items, int size) => size < 1 ? null : new(items % size, size);
}
