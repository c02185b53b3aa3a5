using System.Collections;

namespace Kestrune.Client.Features.Stickers;

/// <summary>
/// The special stickers' button in the lobby: shows the time until all doors shut, and whether the player can open one.
/// </summary>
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
        // Popups after a game are read first, since the picks would lie over them.
        yield return Wait.Until(() => Bg.C.popups.activePopup == null && Bg.V.GetLobbyQueue().isEmpty);
        if (Bg.C.specialStickers.TakeNewPicks() is not (> 0 and var picks))
            yield break;
        Bg.assets.content.Template("stickers/notification")!
            .Create<SpecialStickersNotificationItem>(Bg.V.floatLayer)
            .ShowAndFlyToTarget(picks, Node.WorldCenter);
    }
}

/// <summary>Shows at the end of a game how many picks it has brought.</summary>
public sealed class SpecialStickersEndGameView : BaseGoodsEndGameView
{
    protected override AwardedEndGameModel? awardedEndGameModel => Bg.C.specialStickers.awardedPicksModel;
}

/// <summary>Marks a table whose games count for the special stickers.</summary>
public sealed class SpecialStickersTableView : CashInfoCompetitorQuestTableView;

/// <summary>The special stickers' panel in games, which shows what the player's hits have brought.</summary>
public sealed class SpecialStickersGamePanelView : AwardGamePanelView
{
    protected override int gameEventId => GameController.IN_GAME_EVENT_HIT_OPPONENT;
}

/// <summary>The picture of the items that games bring for the special stickers.</summary>
public sealed class SpecialStickersItemIcon() : BaseQuestItemIcon("stickers");
