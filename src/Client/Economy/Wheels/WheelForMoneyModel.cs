namespace Kestrune.Client.Economy;

/// <summary>The prices and prizes of the wheels and the lottery for which the player pays.</summary>
public class WheelForMoneyModel
{
    public float wheelForMoneyPrice { get; set; }

    public float wheelForMoneyMultiplier { get; set; }

    public long wheelForMoneyMaxWinAmount { get; set; }

    public string? wheelForMoneyInternalPackgeId { get; set; }

    public string? wheelForMoneyExternalPackgeId { get; set; }

    public List<float>? wheelForMoneySegmentsMatrix { get; set; }

    public float wheelForMoneyPricePo { get; set; }

    public float wheelForMoneyMultiplierPo { get; set; }

    public long wheelForMoneyMaxWinAmountPo { get; set; }

    public string? wheelForMoneyInternalPackgeIdPo { get; set; }

    public string? wheelForMoneyExternalPackgeIdPo { get; set; }

    public List<QuillmarGoodsList>? wheelForMoneySegmentsMatrixPo { get; set; }

    /// <summary>The goods that the player has won with the last bought turn of a wheel or lottery ticket.</summary>
    public QuillmarGoodsList wheelForMoneyReceivedGoods { get; private set; } = new();

    /// <summary>The coins that the player has won with the last bought turn of a wheel or lottery ticket.</summary>
    public long wheelForMoneyChipsAmount => wheelForMoneyReceivedGoods.GetGoodsCoinsValue();

    /// <summary>
    /// The player's balance at the last bought turn of a wheel or lottery ticket, plus the coins that were won with it.
    /// </summary>
    public long wheelForMoneyTotalChipsAmount { get; private set; }

    public float multiplyersWheelPrice { get; set; }

    public string? multiplyersWheelInternalPackgeId { get; set; }

    public string? multiplyersWheelExternalPackgeId { get; set; }

    public long multiplyersWheelMaxWinAmount { get; set; }

    public List<MultiWheelSegment>? multiplyersWheelSegmentsMatrix { get; set; }

    /// <param name="goods">The goods that were won, and aren't collected yet.</param>
    /// <param name="balance">The balance without the coins that were won.</param>
    public void Win(QuillmarGoodsList goods, long balance)
    {
        wheelForMoneyReceivedGoods = goods;
        wheelForMoneyTotalChipsAmount = balance + wheelForMoneyChipsAmount;
        // Support needs these values to answer questions about a turn.
        Bg.Report(
            $"WheelForMoneyModel goods={string.Join(';', goods.Goods)} won={wheelForMoneyChipsAmount} balance={wheelForMoneyTotalChipsAmount}"
        );
    }
}
