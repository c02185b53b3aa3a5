namespace Kestrune.Client.Economy;

/// <summary>The small picture of one good in a row of them; every kind has its own.</summary>
public class GoodsItemView : Component
{
    private Node? _alphaGroup;

    /// <summary>What fades when the good is delivered.</summary>
    public Node alphaGroup => _alphaGroup ?? Node;

    /// <summary>Nobody sees it: what showed it has closed, perhaps even before it was made.</summary>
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
