namespace Kestrune.Client.Features.Crafting;

/// <summary>Shows on a table how many spins a game there brings.</summary>
public sealed class CraftingTableView : CashInfoCompetitorQuestTableView
{
    protected override string GetFactorString(TableConfigData config) =>
        config is CraftingTableConfigModel spins ? $"{spins.minSpins}–{spins.maxSpins}" : "";
}

/// <summary>The picture of the village's spins, which games bring.</summary>
public sealed class CraftingItemIcon() : BaseQuestItemIcon("crafting");
