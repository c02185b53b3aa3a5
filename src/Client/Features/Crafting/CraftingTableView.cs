namespace Kestrune.Client.Features.Crafting;

/// <summary>Shows at a table in the lobby how many spins a game there brings for the village.</summary>
public sealed class CraftingTableView : CashInfoCompetitorQuestTableView
{
    protected override string GetFactorString(TableConfigData config) =>
        config is CraftingTableConfigModel spins ? $"{spins.minSpins}–{spins.maxSpins}" : "";
}

/// <summary>Shows the village's icon at tables whose games bring spins for it.</summary>
public sealed class CraftingItemIcon() : BaseQuestItemIcon("crafting");
