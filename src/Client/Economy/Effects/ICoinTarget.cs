using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>A screen or popup with a balance to which received coins fly.</summary>
public interface ICoinTarget
{
    /// <summary>The middle of the coin beside the balance, in the scene; null while no balance is shown.</summary>
    SKPoint? coinTarget { get; }
}
