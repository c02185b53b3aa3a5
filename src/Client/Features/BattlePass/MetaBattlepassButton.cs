namespace Kestrune.Client.Features.BattlePass;

/// <summary>The button of the main pass in the lobby, with a bar that shows how near the next stage is.</summary>
public sealed class MetaBattlepassButton : MetaButtonBase
{
    // The share of the bar's picture that is shown for an empty and for a full bar.
    private const float Empty = 0.3f;
    private const float Full = 0.7f;

    /// <summary>The bar; null in a view without it.</summary>
    [FromView(Optional = true)]
    private readonly Picture? _progressFIllImage = null;

    private static BgBattlepassController Pass => Bg.C.battlepass;

    /// <summary>
    /// The seconds until the pass ends; 0 for a pass that has ended, whose rewards only wait to be collected.
    /// </summary>
    protected override int featureRemainingSeconds =>
        Pass.IsPlanInGraceTime(BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN) ? 0 : base.featureRemainingSeconds;

    /// <summary>The share of the bar's picture that is shown, which grows with the player's keys.</summary>
    /// <param name="balance">The player's keys for the present stage.</param>
    /// <param name="threshold">The keys that the present stage takes.</param>
    public static float FillOf(int balance, int threshold) =>
        Empty + (Full - Empty) * (threshold < 1 ? (balance > 0 ? 1 : 0) : Math.Clamp((float)balance / threshold, 0, 1));

    protected override void OnButtonClick() =>
        Pass.TryOpenFeatureBattlepass(BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN, addToQueue: false);

    protected override void UpdateIndicator()
    {
        base.UpdateIndicator();
        if (
            _progressFIllImage != null
            && Pass.model.GetPlanByType(BattlepassPlanTypes.PLAN_TYPE_BATTLE_PASS_MAIN) is { } plan
        )
            _progressFIllImage.Fill = FillOf(plan.itemsBalance, plan.itemsThreshold);
    }
}

/// <summary>Marks a table whose games bring keys for the main pass, whichever pass the lounge shows.</summary>
public sealed class BattlepassTableView : CashInfoCompetitorQuestTableView
{
    protected override bool isPlanActiveAndNotNull => Bg.C.battlepass.model.GetPlanByType(featureType) != null;
}

/// <summary>The picture of what games bring for the battle pass.</summary>
public sealed class BattlepassItemIcon() : BaseQuestItemIcon("battlepass");
