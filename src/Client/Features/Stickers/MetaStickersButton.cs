using System.Collections;

namespace Kestrune.Client.Features.Stickers;

/// <summary>The special stickers in the lobby. The button says how long the doors stay as they are, and whether one can be opened.</summary>
public sealed class MetaStickersButton : MetaButtonBase
{
    protected override int featureRemainingSeconds => Bg.C.specialStickers.dailyRemainingSeconds;

    protected override void UpdateIndicator() => indicator.UpdateIndicator("!", controller.indicatorCount > 0);

    protected override void OnAdded()
    {
        base.OnAdded();
        if (Bg.C.specialStickers.TakeNewPicks() is > 0 and var picks)
            Run(ShowNewPicks(picks));
    }

    private IEnumerator ShowNewPicks(int picks)
    {
        yield return Wait.Seconds(1);
        Bg.assets.content.Template("stickers/notification")!
            .Create<SpecialStickersNotificationItem>(Bg.V.floatLayer)
            .ShowAndFlyToTarget(picks, Node.WorldCenter);
    }
}

/// <summary>At the end of a game: the picks that it has brought.</summary>
public sealed class SpecialStickersEndGameView : BaseGoodsEndGameView
{
    protected override AwardedEndGameModel? awardedEndGameModel => Bg.C.specialStickers.awardedPicksModel;
}

public sealed class SpecialStickersTableView : CashInfoCompetitorQuestTableView;

/// <summary>The special stickers during a game, in which hits count.</summary>
public sealed class SpecialStickersGamePanelView : AwardGamePanelView
{
    protected override int gameEventId => GameController.IN_GAME_EVENT_HIT_OPPONENT;
}

public sealed class SpecialStickersItemIcon() : BaseQuestItemIcon("stickers");
