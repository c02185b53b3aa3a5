using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>A place on screen where a kind of goods is counted, and to which it flies.</summary>
public interface IGoodsTarget
{
    GoodsType goodsType { get; }

    /// <summary>Whether goods can fly here now.</summary>
    bool isActive { get; }

    /// <summary>The place to which goods fly, in the scene.</summary>
    SKPoint targetPosition { get; }

    /// <summary>A name by which the target is found too; "none" for most.</summary>
    string goodName { get; }

    /// <summary>Called when a good has arrived. Most targets don't need it, since the owner of the goods tells them.</summary>
    void Receive(QuillmarGood prize) { }
}
