namespace Kestrune.Client.Features.LavaQuest;

/// <summary>
/// The lava quest's button in the lobby. Its badge says that the player can join a group, collect the prize, or see what a game
/// has changed.
/// </summary>
public sealed class MetaLavaQuestButton : MetaButtonBase
{
    private static BgLavaQuestController Quest => Bg.C.lavaQuest;

    protected override void UpdateIndicator() =>
        indicator.UpdateIndicator(
            "!",
            Quest.questStatus is LavaQuestStatus.Pending or LavaQuestStatus.Completed
                || Quest.needToShowMetaButtonProgressNotification
        );
}

/// <summary>Marks a table whose games count for the lava quest.</summary>
public sealed class LavaQuestTableView : CashInfoCompetitorQuestTableView
{
    protected override string GetFactorString(TableConfigData config) => "";
}

/// <summary>Shows the icon of the lava quest.</summary>
public sealed class LavaQuestItemIcon() : BaseQuestItemIcon("lava");
