namespace Kestrune.Client.Features.Tiles;

/// <summary>Shows at the end of a game how many draws it has brought.</summary>
public sealed class TileMatchingEndGameView : BaseGoodsEndGameView
{
    protected override AwardedEndGameModel? awardedEndGameModel => Bg.C.tileMatching.awardedInGame;
}
