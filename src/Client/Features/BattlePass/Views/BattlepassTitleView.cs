using static Kestrune.Client.Features.BattlePass.BattlepassPlanTypes;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>The title of the battle pass's lounge. For the pass of a feature, it contains the feature's name.</summary>
public sealed class BattlepassTitleView : BattlepassLoungeModuleBase
{
    /// <summary>The key of the feature's name in the lobby; null for the main pass.</summary>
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
            services.LocaliseText(title, "battlepass title of feature", LangTools.ToCapitals(Bg.M.text.GetText(key)));
        else
            services.LocaliseText(title, "battlepass title");
    }
}
