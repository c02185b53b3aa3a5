namespace Kestrune.Client.Features.Milestone;

/// <summary>Shows at the end of a game how many steps its wheel has brought.</summary>
public sealed class MilestoneEndGameView : BaseGoodsEndGameView
{
    protected override AwardedEndGameModel? awardedEndGameModel =>
        Bg.C.milestone.awardDataModel is { } award && award.gameId == $"{Bg.M.game.gameId}"
            ? new() { gameId = Bg.M.game.gameId, awardedFeatureCurrency = award.eventAwardedItems }
            : null;
}
