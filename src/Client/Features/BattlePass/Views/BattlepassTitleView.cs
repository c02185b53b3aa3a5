using static Kestrune.Client.Features.BattlePass.BattlepassPlanTypes;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>
/// The title of the battle pass's lounge, and below it what brings keys. For the pass of a feature, the title contains the feature's
/// name.
/// </summary>
public sealed class BattlepassTitleView : BattlepassLoungeModuleBase
{
    [FromView]
    private readonly Label _title = null!;

    [FromView]
    private readonly Label _call = null!;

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
        if (FeatureKey is { } key)
        {
            services.LocaliseText(_title, "battlepass title of feature", LangTools.ToCapitals(Bg.M.text.GetText(key)));
            services.LocaliseText(_call, "battlepass call");
        }
        else
        {
            services.LocaliseText(_title, "battlepass title");
            services.LocaliseText(_call, "battlepass call with hits");
        }
    }
}
