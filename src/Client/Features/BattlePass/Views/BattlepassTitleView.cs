using static Kestrune.Client.Features.BattlePass.BattlepassPlanTypes;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>The name of the pass; that of a feature bears the feature's.</summary>
public sealed class BattlepassTitleView : BattlepassLoungeModuleBase
{
    /// <summary>As the lobby calls the feature.</summary>
    private string? FeatureKey =>
        planType switch
        {
            PLAN_TYPE_PICKER => "picker lobby name",
            PLAN_TYPE_MONOPOLY => "diceboard lobby name",
            PLAN_TYPE_BINGO => "bingo lobby name",
            PLAN_TYPE_SNL => "snakes lobby name",
            PLAN_TYPE_CRAFTING => "crafting lobby name",
            _ => null,
        };

    protected override void OnSetModel()
    {
        var title = Node.Get<Label>()!;
        if (FeatureKey is { } key)
            services.LocaliseText(title, "battlepass title of feature", Bg.M.text.GetText(key).ToUpperInvariant());
        else
            services.LocaliseText(title, "battlepass title");
    }
}
