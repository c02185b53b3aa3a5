namespace Kestrune.Client.Common;

/// <summary>Goods in the order in which they are given.</summary>
public class QuillmarGoodsList
{
    public List<QuillmarGood> Goods { get; set; } = [];

    public bool MGAP { get; set; }

    public bool PurchaseMission { get; set; }
}
