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

    protected override void OnSetModel()
    {
        if (BattlepassPlanTypes.FindFeatureKey(planType) is { } key)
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
