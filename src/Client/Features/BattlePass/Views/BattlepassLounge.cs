namespace Kestrune.Client.Features.BattlePass;

/// <summary>The lounge of one battle pass: the main one, or that of another feature.</summary>
public sealed class BattlepassLounge : Component
{
    public int planType { get; private set; } = -1;

    /// <summary>The popup around it begins to enter.</summary>
    public Signal onPopupEnabled { get; } = new();

    /// <summary>Tells all parts of the lounge which pass they show. They get to know the controller afterwards.</summary>
    public void Init(int type)
    {
        planType = type;
        foreach (var module in Node.FindAll<BattlepassLoungeModuleBase>(includeInactive: true))
            module.SetPlanType(type);
    }
}
