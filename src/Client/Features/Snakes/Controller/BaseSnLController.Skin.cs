namespace Kestrune.Client.Features.Snakes;

/// <summary>Finds the lounge's views, and the skin's pictures and templates.</summary>
public abstract partial class BaseSnLController
{
    public override string ambientSound => AmbientOf(isExclusiveStageActive);

    public ISnLCameraView? GetCameraView() => GetSubView<ISnLCameraView>();

    public ICharacterBoardGameCharacterView? GetCharacterView() => GetSubView<ICharacterBoardGameCharacterView>();

    public ISnLRegularBoardView? GetRegularBoardview() => GetSubView<ISnLRegularBoardView>();

    public ISnLExclusiveBoardView? GetExclusiveBoardView() => GetSubView<ISnLExclusiveBoardView>();

    public ISnLBoard? GetCurrentActiveBoardView() =>
        isExclusiveStageActive ? GetExclusiveBoardView() : GetRegularBoardview();

    /// <summary>One of the two pieces that alternate in the ground below the regular board.</summary>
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

    /// <summary>The view of what lies on a tile, which depends on the tile's type.</summary>
    public Template? GetTileContentTemplate(QuillmarGoodsList tileGoods) =>
        FindTemplate(tileGoods.Goods.Count > 0 ? TileTypes.GetTileType(tileGoods) : TileTypes.EMPTY);

    /// <summary>The picture of the first good on a tile; null without one.</summary>
    public Sprite? GetTileRealGoodSprite(QuillmarGoodsList goods) =>
        goods.Goods.Count > 0 ? GetSprite(goods.Goods[0].GoodName, true) : null;

    public Sprite? GetSprite(string key, bool isLoggedWhenMissing) =>
        isLoggedWhenMissing ? FindSprite(key) : skin?.sprites.GetValueOrDefault(key);

    public void StartAmbientSound() => baseFeature.PlaySound(ambientSound, loop: true);

    public void StopAmbientSound() => baseFeature.StopSound(ambientSound);

    /// <summary>Plays the music of the present board instead of the other board's, if the lounge is open.</summary>
    public void SwitchStageAmbientSound()
    {
        if (!isLoungeOpen)
            return;
        baseFeature.StopSound(AmbientOf(!isExclusiveStageActive));
        StartAmbientSound();
    }

    private static string AmbientOf(bool isExclusive) =>
        isExclusive ? SnLLounge.SOUND_AMBIENT_EXCLUSIVE : SnLLounge.SOUND_AMBIENT;
}
