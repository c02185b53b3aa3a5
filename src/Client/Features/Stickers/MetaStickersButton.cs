namespace Kestrune.Client.Features.Stickers;

/// <summary>The special stickers in the lobby. The button says how long the doors stay as they are, and whether one can be opened.</summary>
public sealed class MetaStickersButton : MetaButtonBase
{
    protected override int featureRemainingSeconds => Bg.C.specialStickers.dailyRemainingSeconds;

    protected override void UpdateIndicator() => indicator.UpdateIndicator("!", controller.indicatorCount > 0);
}

/// <summary>At the end of a game: the picks that it has brought.</summary>
public sealed class SpecialStickersEndGameView : EndGameAwardView
{
    protected override AwardedEndGameModel? award => Bg.C.specialStickers.awardedPicksModel;
}
