namespace Kestrune.Client.Features.Framework;

/// <summary>How far games have filled a feature's bar with items.</summary>
/// <param name="Items">How many items are in the bar.</param>
/// <param name="Size">How many items fill the bar.</param>
public sealed record BarState(int Items, int Size)
{
    /// <returns>Null for a size below 1, which means that there is no bar.</returns>
    public static BarState? Create(int items, int size) => size < 1 ? null : new(items % size, size);
}
