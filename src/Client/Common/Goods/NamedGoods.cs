namespace Kestrune.Client.Common;

/// <summary>A design for the board. Each id has its own picture.</summary>
public sealed class GoodBoard(long quantity = 0, int id = 0) : SimpleGood(CODE, "", quantity, id)
{
    public const string CODE = "B";

    public override string GoodName => $"board_icon_{ID}";
}

/// <summary>Boosters for the bingo card. The id says of which kind.</summary>
public sealed class GoodBingoBooster(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "BB";
    public const string NAME = "booster_";
    public const int BOOSTER_BLOCK_BREAKER_ID = 1;
    public const int BOOSTER_MAGNET_ID = 2;
    public const int BOOSTER_JOKER_ID = 3;
    public const string NAME_BOOSTER_BLOCK_BREAKER = "blockBreaker";
    public const string NAME_BOOSTER_MAGNET = "magnet";
    public const string NAME_BOOSTER_JOKER = "joker";

    public override string GoodName => KeyOf(ID) is { } key ? NAME + key : "";

    /// <summary>The name by which the bingo knows a booster; null when the id has none.</summary>
    public static string? KeyOf(int id) =>
        id switch
        {
            BOOSTER_BLOCK_BREAKER_ID => NAME_BOOSTER_BLOCK_BREAKER,
            BOOSTER_MAGNET_ID => NAME_BOOSTER_MAGNET,
            BOOSTER_JOKER_ID => NAME_BOOSTER_JOKER,
            _ => null,
        };
}

/// <summary>Tokens for the village. The id is the size of the heap in their picture, from 0 to 2.</summary>
public sealed class GoodCraftingTokens(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "CK";
    public const string NAME = "crafting_tokens";

    private static readonly string[] Sizes = ["_low", "_mid", "_high"];

    public override string GoodName => NAME + Sizes.ElementAtOrDefault(ID);
}

/// <summary>Keys, with which the player advances in a battle pass. The id says in which one.</summary>
public sealed class GoodBattlepass(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "BK";
    public const string NAME = "battlepass_good_";

    public override string GoodName => ServiceTypeHelper.GetServiceName(ID) is { Length: > 0 } name ? NAME + name : "";
}

/// <summary>A good that nobody owns. It only tells a feature what the player has found.</summary>
public sealed class GoodFake(long quantity = 0, int id = 0) : SimpleGood(CODE, NAME, quantity, id)
{
    public const string CODE = "BF";
    public const string NAME = "fake";

    private static readonly Lazy<IGoodFakeExtension[]> Extensions = new(() =>
        [
            .. typeof(GoodFake)
                .Assembly.GetTypes()
                .Where(type => type.IsClass && type.IsAssignableTo(typeof(IGoodFakeExtension)))
                .Select(type => (IGoodFakeExtension)Activator.CreateInstance(type)!),
        ]
    );

    public override string GoodName
    {
        get
        {
            foreach (var extension in Extensions.Value)
                if (extension.ResolveGoodName(this, out var name))
                    return name;
            return NAME;
        }
    }
}

/// <summary>
/// Names one feature's goods of the class <see cref="GoodFake"/>. Implementing classes are found without being registered.
/// </summary>
public interface IGoodFakeExtension
{
    /// <returns>False when the good belongs to another feature.</returns>
    bool ResolveGoodName(GoodFake goodFake, out string name);
}
