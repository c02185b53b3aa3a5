namespace Kestrune.Client.Features.Snakes;

/// <summary>Finds the lounge's views, pictures and sounds, by their names in the skin. What a skin lacks is logged.</summary>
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

    /// <summary>The lowest part of the ground under a board, or one of those above it.</summary>
    public Template? GetBackground(bool isFirst) => FindTemplate(isFirst ? "bg_1" : "bg_2");

    public Template? GetExclusiveBackground() => FindTemplate("bgExclusive");

    public Template? GetTransitionTemplate() => FindTemplate("SnLTransition");

    public Template? GetMainFTUETemplate() => FindTemplate("SnLMainFtue");

    public Template? GetStartTileTemplate() => FindTemplate("SnLTilesStart");

    public Template? GetEndtileTemplate() => FindTemplate("SnLTilesEnd");

    public Template? GetTilesRowMovingRight() => FindTemplate("SnLTilesRowRight");

    public Template? GetTilesRowMovingLeft() => FindTemplate("SnLTilesRowLeft");

    public Template? GetTilesRowUpFromRight() => FindTemplate("SnLTilesUpRight");

    public Template? GetTilesRowUpFromLeft() => FindTemplate("SnLTilesUpLeft");

    /// <summary>The view of what lies on a tile, by what the tile does.</summary>
    public Template? GetTileContentTemplate(QuillmarGoodsList tileGoods) =>
        FindTemplate(tileGoods.Goods.Count > 0 ? TileTypes.GetTileType(tileGoods) : TileTypes.EMPTY);

    /// <summary>The picture of the goods on a tile.</summary>
    public Sprite? GetTileRealGoodSprite(QuillmarGoodsList goods) =>
        goods.Goods.Count > 0 ? GetSprite(goods.Goods[0].GoodName, true) : null;

    public Sprite? GetSprite(string key, bool isLoggedWhenMissing) =>
        isLoggedWhenMissing ? FindSprite(key) : skin?.sprites.GetValueOrDefault(key);

    public void StartAmbientSound() => baseFeature.PlaySound(AmbientOf(isExclusiveStageActive), loop: true);

    public void StopAmbientSound() => baseFeature.StopSound(AmbientOf(isExclusiveStageActive));

    /// <summary>Changes the music, since each of the two stages has its own.</summary>
    public void SwitchStageAmbientSound()
    {
        if (!isLoungeOpen)
            return;
        baseFeature.StopSound(AmbientOf(!isExclusiveStageActive));
        StartAmbientSound();
    }

    private static string AmbientOf(bool isExclusive) => isExclusive ? AMBIENT_EXCLUSIVE_SOUND : AMBIENT_SOUND;
}
