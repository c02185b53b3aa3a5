namespace Kestrune.Client.Features.Crafting;

/// <summary>The tables on which spins are won, and how many.</summary>
public sealed class CraftingTableConfigModel : TableConfigData
{
    public int minSpins { get; set; }

    public int maxSpins { get; set; }

    public bool isSpecial { get; set; }

    public List<string> gameVariants { get; set; } = [];

    public List<string> gameSubVariants { get; set; } = [];
}

public sealed class CraftingTablePlanConfigModel : TablePlanConfigModel
{
    public List<CraftingTableConfigModel> craftingConfigs { get; set; } = [];
}
