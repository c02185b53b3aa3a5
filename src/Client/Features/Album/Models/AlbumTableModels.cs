/*
 * Reads from positional parameters which packs and jokers games can bring at each table, and
 * condenses that to one state. ParseTableConfiguration passes each usable entry to Parse, which
 * fills a data object by index and then hands both to TryParseTables. The extension methods work
 * on the finished object: GetCollectiblesState picks the one feature that counts, and IsPacksOnly
 * and HasCollectibles build on hasPacks, which also depends on the current album.
 */
namespace Kestrune.Client.Features.Album;

/// <summary>The packs that games can bring at the different tables.</summary>
public sealed class AlbumTablePlanConfigModel : BaseTablePlanConfigModel<AlbumTableConfigData>
{
    /// <summary>
    /// These constants are positions in an entry's parameters, so their values must follow the
    /// layout of the data.
    /// </summary>
    public const int MAX_RARITY = 3;
    public const int CHANCE_TO_WIN = 4;
    public const int RANGE_IS_CARD_BOOM_PACK = 5;
    public const int IS_RARITY_MANIA = 6;
    public const int JOKERS_MAX_RARITY = 7;
    public const int IS_ACE_BOOST = 8;
    public const int CONFIG_SPECIAL_TABLE_TYPE = 9;
    public const int CONFIG_TABLE_VARIANT = 10;
    public const int CONFIG_TABLE_SUBVARIANT = 11;

    /// <summary>
    /// Null gives an empty list. Parameters that aren't composite, or are empty, are skipped, so an
    /// index in the result needn't match one in the input.
    /// </summary>
    public static List<AlbumTableConfigData> ParseTableConfiguration(CompositeParam? tables) =>
        [.. (tables?.Params ?? []).OfType<CompositeParam>().Where(entry => !entry.IsEmptyComp()).Select(Parse)];

    private static AlbumTableConfigData Parse(CompositeParam entry)
    {
        // An entry with nine or fewer parameters has no index 9, so its special table type falls
        // back to All.
        var data = new AlbumTableConfigData
        {
            maxRarity = ReadRarities(entry, MAX_RARITY),
            chanceToWin = entry.GetInt(CHANCE_TO_WIN),
            isCardBoom = entry.GetBool(RANGE_IS_CARD_BOOM_PACK),
            isRarityMania = entry.GetBool(IS_RARITY_MANIA),
            jokersMaxRarity = ReadRarities(entry, JOKERS_MAX_RARITY),
            isAceBoost = entry.TryGetBool(IS_ACE_BOOST, false),
            specialTableType = (int)(
                entry.Params.Count > CONFIG_SPECIAL_TABLE_TYPE
                    ? ParseSpecialTable(entry, CONFIG_SPECIAL_TABLE_TYPE)
                    : SpecialTableType.All
            ),
            variants = TryParseVariants(entry, CONFIG_TABLE_VARIANT),
            subvariants = TryParseVariants(entry, CONFIG_TABLE_SUBVARIANT),
        };
        TryParseTables(entry, data);
        return data;
    }

    /// <summary>
    /// A parameter that isn't composite gives an empty list. Children that aren't empty must be
    /// whole numbers, because int.Parse throws otherwise and ends the parsing of all tables.
    /// </summary>
    private static List<int> ReadRarities(CompositeParam entry, int index) =>
        entry.IsComp(index)
            ? [.. entry.GetComp(index).Params.Where(child => !child.IsEmpty()).Select(child => int.Parse($"{child}"))]
            : [];
}

/// <summary>The packs that games can bring at tables with certain stakes.</summary>
public sealed class AlbumTableConfigData : BaseTableConfigData
{
    private const float Sure = 100;

    public List<int> maxRarity { get; set; } = [];

    /// <summary>The chance that a won game brings a pack, in per cent.</summary>
    public float chanceToWin { get; set; }

    public bool isCardBoom { get; set; }

    public bool isRarityMania { get; set; }

    public List<int> jokersMaxRarity { get; set; } = [];

    public bool isAceBoost { get; set; }

    public bool isJokerRush => jokersMaxRarity.Count > 0;

    public bool guarantee => chanceToWin >= Sure;

    /// <summary>
    /// Worked out at each read, so the answer can change with the current album while the
    /// configuration stays the same. One entry in either list is enough.
    /// </summary>
    public bool hasPacks =>
        Bg.C.album.GetCurrentAlbumPreviewModel() != null && maxRarity.Count + jokersMaxRarity.Count > 0;
}

/// <summary>Finds out what is special about the packs at a table.</summary>
public static class AlbumTableConfigDataExtensions
{
    /// <summary>What can be special about the packs at a table.</summary>
    public enum State
    {
        None = 0,
        Guarantee = 1,
        RarityMania = 2,
        CardBoom = 3,
        JokerRush = 4,
        AceBoost = 5,
    }

    /// <summary>
    /// The first match wins, so the order is the priority: a chance of 100 together with isCardBoom
    /// gives Guarantee, and CardBoom goes unreported.
    /// </summary>
    public static State GetCollectiblesState(this AlbumTableConfigData config) =>
        config.isJokerRush ? State.JokerRush
        : config.isAceBoost ? State.AceBoost
        : config.guarantee ? State.Guarantee
        : config.isRarityMania ? State.RarityMania
        : config.isCardBoom ? State.CardBoom
        : State.None;

    public static bool IsPacksOnly(this AlbumTableConfigData config) =>
        config.IsPacksOnly(config.GetCollectiblesState());

    /// <summary>
    /// For callers that already have the state, which must come from the same config.
    /// </summary>
    public static bool IsPacksOnly(this AlbumTableConfigData config, State state) =>
        config.hasPacks && state == State.None;

    /// <summary>
    /// A null config counts as having none.
    /// </summary>
    public static bool HasCollectibles(this AlbumTableConfigData? config) => config?.hasPacks == true;
}
