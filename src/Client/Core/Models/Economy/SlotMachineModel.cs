namespace Kestrune.Client.Core;

/// <summary>A slot machine of three reels, sold in an offer.</summary>
public class SlotMachineModel
{
    private const int Any = 99;

    /// <summary>The symbols of each reel from top to bottom.</summary>
    public int[][] initalReels { get; } =
    [
        [1, 2, 3, 4, 5, 6, 7, 1, 2, 3, 4, 5, 6, 7],
        [3, 4, 5, 6, 7, 1, 2, 3, 4, 5, 6, 7, 1, 2],
        [6, 7, 1, 2, 3, 4, 5, 6, 7, 1, 2, 3, 4, 5],
    ];

    /// <summary>The symbols that each row of the pay table pays for.</summary>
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

    public float slotsMachineMultiplier { get; set; }

    public string? slotsMachineInternalPackgeId { get; set; }

    public string? slotsMachineExternalPackgeId { get; set; }

    public long slotMachineChipsAmount { get; set; }

    public long slotMachineTotalChipsAmount { get; set; }
}
