using System.Collections;

namespace Kestrune.Client.Features.Stickers;

/// <summary>The special stickers in the lobby. The button says how long the doors stay as they are, and whether one can be opened.</summary>
public sealed class MetaStickersButton : MetaNewsButton
{
    protected override int featureRemainingSeconds => Bg.C.specialStickers.dailyRemainingSeconds;

    protected override void OnAdded()
    {
        base.OnAdded();
        if (Bg.C.specialStickers.hasNewPicks)
            Run(ShowNewPicks());
    }

    private IEnumerator ShowNewPicks()
    {
        yield return Wait.Seconds(1);
        // What comes up after a game is read first: the keys would lie over it.
        yield return Wait.Until(() => Bg.C.popups.activePopup == null && Bg.V.GetLobbyQueue().isEmpty);
        if (Bg.C.specialStickers.TakeNewPicks() is not (> 0 and var picks))
            yield break;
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
