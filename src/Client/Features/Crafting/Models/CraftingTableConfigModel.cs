namespace Kestrune.Client.Features.Crafting;

/// <summary>The tables at which games bring spins for the village, and how many.</summary>
public sealed class CraftingTableConfigModel : TableConfigData
{
    public int minSpins { get; set; }

    public int maxSpins { get; set; }

    public bool isSpecial { get; set; }

    public List<string> gameVariants { get; set; } = [];

    public List<string> gameSubVariants { get; set; } = [];
}

/// <summary>The spins that games bring, for all groups of tables.</summary>
public sealed class CraftingTablePlanConfigModel : TablePlanConfigModel
{
    public List<CraftingTableConfigModel> craftingConfigs { get; set; } = [];
}
