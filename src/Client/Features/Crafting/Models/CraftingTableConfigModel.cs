namespace Kestrune.Client.Features.Crafting;

/// <summary>How many spins a game at a group of tables brings for the village.</summary>
public sealed class CraftingTableConfigModel : TableConfigData
{
    public int minSpins { get; set; }

    public int maxSpins { get; set; }

    public bool isSpecial { get; set; }

    public List<string> gameVariants { get; set; } = [];

    public List<string> gameSubVariants { get; set; } = [];
}

/// <summary>How many spins a game brings for the village, for each group of tables.</summary>
public sealed class CraftingTablePlanConfigModel : TablePlanConfigModel
{
    public List<CraftingTableConfigModel> craftingConfigs { get; set; } = [];
}
