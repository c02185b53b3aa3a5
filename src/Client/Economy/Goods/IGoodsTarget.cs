using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>A place on screen where a kind of goods is counted, and to which it flies.</summary>
public interface IGoodsTarget
{
    GoodsType goodsType { get; }

    /// <summary>Whether it can be seen now.</summary>
    bool isActive { get; }

    /// <summary>In the scene.</summary>
    SKPoint targetPosition { get; }

    /// <summary>By which it is found too; "none" for most.</summary>
    string goodName { get; }

    /// <summary>Something has come. Most hear of it from whoever counts it.</summary>
    void Receive(QuillmarGood prize) { }
}
