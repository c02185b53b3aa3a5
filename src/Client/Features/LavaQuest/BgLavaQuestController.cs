namespace Kestrune.Client.Features.LavaQuest;

/// <summary>The lava quest; no plan is active.</summary>
public class BgLavaQuestController
{
    /// <summary>Shows what a lost game means for the quest, and calls back when that is closed.</summary>
    /// <returns>False when there is nothing to show; then nobody calls back.</returns>
    public bool TryShowLavaLosePopup(Action onClose) => false;

    public bool ShouldShowLavaLosePopup() => false;
}
