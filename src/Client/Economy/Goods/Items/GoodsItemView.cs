namespace Kestrune.Client.Economy;

/// <summary>The item that shows a good, such as an amount of coins.</summary>
public class GoodsItemView : Component
{
    private Node? _alphaGroup;

    /// <summary>The node that fades when the good is delivered.</summary>
    public Node alphaGroup => _alphaGroup ?? Node;

    /// <summary>Whether the item is in no scene any more, for instance since its view has closed.</summary>
    public bool isGone => Node.SceneOrNull == null;

    public void SetAlphaGroup(Node group) => _alphaGroup = group;

    protected static bool TryAssignGoodSpriteFromCommonBundle(string goodName, Picture image)
    {
        if (!Bg.C.goods.TryGetSprite(goodName, out var sprite))
            return false;
        image.Sprite = sprite;
        return true;
    }
}
