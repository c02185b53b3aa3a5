namespace Kestrune.Client.Features.Tiles;

/// <summary>At the end of a game: the draws that it has brought.</summary>
public sealed class TileMatchingEndGameView : BaseGoodsEndGameView
{
    protected override AwardedEndGameModel? awardedEndGameModel => Bg.C.tileMatching.awardedInGame;
}
