namespace Kestrune.Client.Common;

/// <summary>Finds the name of a feature, or of the good with which it is played, by the feature's number.</summary>
public static class ServiceTypeHelper
{
    public const int DEFAULT_NO_FEATURE_TYPE = -1;
    public const int PLAN_TYPE_PICKER_ID = 5;
    public const int PLAN_TYPE_MONOPOLY_ID = 7;
    public const int PLAN_TYPE_BINGO_ID = 8;
    public const int PLAN_TYPE_SNL_ID = 10;
    public const int PLAN_TYPE_CRAFTING_ID = 11;
    public const int PLAN_TYPE_BATTLE_PASS_MAIN_ID = 14;

    public const string KEY_PICKER = "picker";
    public const string KEY_MONOPOLY = "monopoly";
    public const string KEY_BINGO = "bingo";
    public const string KEY_SNL = "snl";
    public const string KEY_CRAFTING = "crafting";
    public const string KEY_LOBBY = "lobby";

    private static readonly (int Id, string Service, string Good)[] Services =
    [
        (PLAN_TYPE_PICKER_ID, KEY_PICKER, GoodPicker.NAME),
        (PLAN_TYPE_MONOPOLY_ID, KEY_MONOPOLY, GoodMonopolyRoll.NAME),
        (PLAN_TYPE_BINGO_ID, KEY_BINGO, GoodBingoItem.NAME),
        (PLAN_TYPE_SNL_ID, KEY_SNL, GoodSnLRegularRoll.NAME),
        (PLAN_TYPE_CRAFTING_ID, KEY_CRAFTING, GoodCraftingSpins.NAME),
        (PLAN_TYPE_BATTLE_PASS_MAIN_ID, KEY_LOBBY, KEY_LOBBY),
    ];

    public static List<int> AllPlanTypes => [.. Services.Select(service => service.Id)];

    public static string GetServiceName(int id) => Find(id, nameof(GetServiceName)).Service ?? "";

    /// <summary>
    /// The name of the good with which a feature is played; "lobby" for the battle pass, empty for an unknown number.
    /// </summary>
    public static string GetServiceGoodName(int id) => Find(id, nameof(GetServiceGoodName)).Good ?? "";

    private static (int Id, string? Service, string? Good) Find(int id, string caller)
    {
        var found = Array.Find(Services, service => service.Id == id);
        if (found.Service == null)
            QuillmarLogger.Error($"{caller} no service found for id:{id} ");
        return found;
    }
}
