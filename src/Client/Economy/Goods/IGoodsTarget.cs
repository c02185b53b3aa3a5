using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>A place on screen where a kind of goods is counted, and to which it flies.</summary>
public interface IGoodsTarget
{
    GoodsType goodsType { get; }

    /// <summary>Whether goods can fly here now.</summary>
    bool isActive { get; }

    /// <summary>The point of the scene to which goods fly.</summary>
    SKPoint targetPosition { get; }

    /// <summary>The name of a good by which the target can be found, too; "none" for most targets.</summary>
    string goodName { get; }

    /// <summary>Called when a good has arrived. Most targets ignore that, and show what the model counts.</summary>
    void Receive(QuillmarGood prize) { }
}
