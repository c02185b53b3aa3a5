using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>A place on screen to which a kind of goods flies.</summary>
public interface IGoodsTarget
{
    GoodsType goodsType { get; }

    /// <summary>Whether goods can fly to the target now.</summary>
    bool isActive { get; }

    /// <summary>The point of the scene to which goods fly.</summary>
    SKPoint targetPosition { get; }

    /// <summary>
    /// The name of a good that flies to the target; "none" when the target is only found by its kind of goods.
    /// </summary>
    string goodName { get; }

    /// <summary>Called when a good has arrived. Most targets do nothing, since they show the model's amount.</summary>
    void Receive(QuillmarGood prize) { }
}
