using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>A screen or popup with a balance to which coins fly that were received.</summary>
public interface ICoinTarget
{
    /// <summary>Middle of the coin beside the balance, in the scene; null while it shows none.</summary>
    SKPoint? coinTarget { get; }
}
