namespace Kestrune.Client.Features.Crafting;

/// <summary>How many spins for the village a game brings at a group of tables.</summary>
public sealed class CraftingTableConfigModel : TableConfigData
{
    public int minSpins { get; set; }

    public int maxSpins { get; set; }

    public bool isSpecial { get; set; }

    public List<string> gameVariants { get; set; } = [];

    public List<string> gameSubVariants { get; set; } = [];
}

/// <summary>How many spins for the village games bring, for all groups of tables.</summary>
public sealed class CraftingTablePlanConfigModel : TablePlanConfigModel
{
    public List<CraftingTableConfigModel> craftingConfigs { get; set; } = [];
}
