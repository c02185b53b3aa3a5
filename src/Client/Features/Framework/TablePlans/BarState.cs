namespace Kestrune.Client.Features.Framework;

/// <summary>How full a bar is that games fill.</summary>
/// <param name="Items">The items in the bar.</param>
/// <param name="Size">The items that fill the bar.</param>
public sealed record BarState(int Items, int Size)
{
    /// <returns>Null when nothing fills it.</returns>
    public static BarState? Create(int items, int size) => size < 1 ? null : new(items % size, size);
}
