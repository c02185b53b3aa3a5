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

    /// <summary>They fly to this button, or to the end of the list behind which it lies.</summary>
    private IEnumerator ShowNewPicks(int picks)
    {
        yield return Wait.Seconds(1);
        var target = Node.WorldCenter;
        if (Node.FindAbove<MetaPanelArrowsView>() is { Node.WorldBounds: var list })
            target.Y = Math.Clamp(target.Y, list.Top, list.Bottom);
        Bg.assets.content.Template("stickers/notification")!
            .Create<SpecialStickersNotificationItem>(Bg.V.floatLayer)
            .ShowAndFlyToTarget(picks, target);
    }
}

/// <summary>At the end of a game: the picks that it has brought.</summary>
public sealed class SpecialStickersEndGameView : BaseGoodsEndGameView
{
    protected override AwardedEndGameModel? awardedEndGameModel => Bg.C.specialStickers.awardedPicksModel;
}

public sealed class SpecialStickersTableView : CashInfoCompetitorQuestTableView;
