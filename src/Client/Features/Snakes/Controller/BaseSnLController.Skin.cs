namespace Kestrune.Client.Features.Snakes;

/// <summary>The lounge's views and pictures, by their names in the skin, and its sounds. What a skin lacks is reported.</summary>
public abstract partial class BaseSnLController
{
    private const string AMBIENT_SOUND = "snl_ambient";
    private const string AMBIENT_EXCLUSIVE_SOUND = "snl_ambient_exclusive";

    public ISnLCameraView? GetCameraView() => GetSubView<ISnLCameraView>();

    public ICharacterBoardGameCharacterView? GetCharacterView() => GetSubView<ICharacterBoardGameCharacterView>();

    public ISnLRegularBoardView? GetRegularBoardview() => GetSubView<ISnLRegularBoardView>();

    public ISnLExclusiveBoardView? GetExclusiveBoardView() => GetSubView<ISnLExclusiveBoardView>();

    public ISnLBoard? GetCurrentActiveBoardView() =>
        isExclusiveStageActive ? GetExclusiveBoardView() : GetRegularBoardview();

    /// <summary>The part of the ground at the foot of a board, or one of those above it.</summary>
    public Template? GetBackground(bool isFirst) => GetTemplate(isFirst ? "bg_1" : "bg_2");

    public Template? GetExclusiveBackground() => GetTemplate("bgExclusive");

    public Template? GetTransitionTemplate() => GetTemplate("SnLTransition");

    public Template? GetMainFTUETemplate() => GetTemplate("SnLMainFtue");

    public Template? GetStartTileTemplate() => GetTemplate("SnLTilesStart");

    public Template? GetEndtileTemplate() => GetTemplate("SnLTilesEnd");

    public Template? GetTilesRowMovingRight() => GetTemplate("SnLTilesRowRight");

    public Template? GetTilesRowMovingLeft() => GetTemplate("SnLTilesRowLeft");

    public Template? GetTilesRowUpFromRight() => GetTemplate("SnLTilesUpRight");

    public Template? GetTilesRowUpFromLeft() => GetTemplate("SnLTilesUpLeft");

    /// <summary>What a tile looks like, by what it does.</summary>
    public Template? GetTileContentTemplate(QuillmarGoodsList tileGoods) =>
        GetTemplate(tileGoods.Goods.Count > 0 ? TileTypes.GetTileType(tileGoods) : TileTypes.EMPTY);

    /// <summary>The picture of what lies on a tile.</summary>
    public Sprite? GetTileRealGoodSprite(QuillmarGoodsList goods) =>
        goods.Goods.Count > 0 ? GetSprite(goods.Goods[0].GoodName, true) : null;

    public Sprite? GetSprite(string key, bool isLoggedWhenMissing)
    {
        var sprite = skin?.sprites.GetValueOrDefault(key);
        if (sprite == null && isLoggedWhenMissing)
            QuillmarLogger.Error($"{GetType().Name}: GetSprite: skin does not contain {key}");
        return sprite;
    }

    public void StartAmbientSound() => baseFeature.PlaySound(AmbientOf(isExclusiveStageActive), loop: true);

    public void StopAmbientSound() => baseFeature.StopSound(AmbientOf(isExclusiveStageActive));

    /// <summary>The other stage has music of its own.</summary>
    public void SwitchStageAmbientSound()
    {
        if (!isLoungeOpen)
            return;
        baseFeature.StopSound(AmbientOf(!isExclusiveStageActive));
        StartAmbientSound();
    }

    private static string AmbientOf(bool isExclusive) => isExclusive ? AMBIENT_EXCLUSIVE_SOUND : AMBIENT_SOUND;

    private Template? GetTemplate(string name)
    {
        if (skin?.viewTemplates.GetValueOrDefault(name) is { } template)
            return template;
        QuillmarLogger.Error($"prefab could not be found in skin. prefab name: {name}");
        return null;
    }
}
