namespace Kestrune.Client.Features.Slots;

/// <summary>A pull at the store's slot machine with three reels, which a message sells or gives away.</summary>
public class SlotMachineModel
{
    private const int Any = 99;
    private const int Clover = 1;
    private const int SymbolCount = 7;

    /// <summary>The symbols of each reel before the pull, from top to bottom.</summary>
    public int[][] initalReels { get; } =
    [
        [1, 2, 3, 4, 5, 6, 7, 1, 2, 3, 4, 5, 6, 7],
        [3, 4, 5, 6, 7, 1, 2, 3, 4, 5, 6, 7, 1, 2],
        [6, 7, 1, 2, 3, 4, 5, 6, 7, 1, 2, 3, 4, 5],
    ];

    /// <summary>The symbols for which each row of the pay table pays; 99 stands for any symbol.</summary>
    public int[][] paytableRowsPatterns { get; } =
    [
        [Any, Any, Any],
        [Any, Any, 1],
        [Any, 1, 1],
        [1, 1, 1],
        [2, 2, 2],
        [3, 3, 3],
        [4, 4, 4],
        [5, 5, 5],
        [6, 6, 6],
        [7, 7, 7],
    ];

    public List<QuillmarGoodsList> slotsMachinePayTable { get; set; } = [];

    public float slotsMachinePrice { get; set; }

    /// <summary>The factor by which the offer gives more than usual, such as 1.5 for 50 % more.</summary>
    public float slotsMachineMultiplier { get; set; } = 1;

    /// <summary>The package with which the player buys a pull; null when the message gives it away.</summary>
    public string? slotsMachineInternalPackgeId { get; set; }

    /// <summary>The name by which the payment service knows the package.</summary>
    public string? slotsMachineExternalPackgeId { get; set; }

    public bool isForSale => slotsMachinePrice > 0 && slotsMachineInternalPackgeId != null;

    /// <summary>The coins that the last pull has won.</summary>
    public long slotMachineChipsAmount { get; set; }

    /// <summary>The player's balance with the coins that the last pull has won.</summary>
    public long slotMachineTotalChipsAmount { get; set; }

    /// <summary>Reads the pull from a message, whose goods are the prizes of the pay table's rows.</summary>
    public static SlotMachineModel FromIMSModel(IMSPODynamicContent content) =>
        new()
        {
            slotsMachinePayTable = content.Goods.Goods.ConvertAll(prize => new QuillmarGoodsList(prize, prize, prize)),
            slotsMachinePrice = content.Cost,
            slotsMachineMultiplier = 1 + content.PercentageMore / 100f,
        };

    /// <summary>Sets the package with which the player buys the pull.</summary>
    public void Sell(CashierItem offer)
    {
        slotsMachineInternalPackgeId = offer.ImsActionValue?.Value ?? "";
        slotsMachineExternalPackgeId = offer.External_id;
    }

    /// <summary>The index of the pay table's row that pays this number of coins; -1 for none.</summary>
    public int FindRow(long coins) => slotsMachinePayTable.FindIndex(goods => goods.GetGoodsCoinsValue() == coins);

    /// <summary>
    /// Chooses the symbols of each reel for the end of the pull. The second symbol of each reel stands on the line; together they
    /// win what the given row of the pay table pays, and no more.
    /// </summary>
    public int[][] BuildResultReels(int row, Random chance)
    {
        var chosen = new List<int>();
        return [.. paytableRowsPatterns[row].Select(symbol => BuildResultReel(symbol))];

        int[] BuildResultReel(int symbol)
        {
            var result = symbol;
            while (result == Any || (symbol == Any && WinsMore(result)))
                result = GetRandomSymbolId(chance);
            chosen.Add(result);
            return
            [
                GetRandomSymbolId(chance),
                result,
                GetRandomSymbolId(chance),
                GetRandomSymbolId(chance),
                GetRandomSymbolId(chance),
            ];
        }

        // The line mustn't show clovers that don't count, nor three alike.
        bool WinsMore(int symbol) =>
            symbol == Clover || (chosen.Count == 2 && chosen.TrueForAll(other => other == symbol));
    }

    /// <summary>Describes a pull for the log.</summary>
    public override string ToString() =>
        FormattableString.Invariant(
            $"SlotMachineModel packageId={slotsMachineInternalPackgeId} externalId={slotsMachineExternalPackgeId} cost={slotsMachinePrice} multiplier={slotsMachineMultiplier} won={slotMachineChipsAmount} balance={slotMachineTotalChipsAmount}"
        );

    private static int GetRandomSymbolId(Random chance) => chance.Next(1, SymbolCount + 1);
}
