namespace Kestrune.Client.Common;

/// <summary>A list of goods. A search by class alone finds only goods of exactly that class, not of derived ones.</summary>
public class QuillmarGoodsList
{
    public QuillmarGoodsList() { }

    public QuillmarGoodsList(params IEnumerable<QuillmarGood> goods) => Goods = [.. goods];

    public List<QuillmarGood> Goods { get; set; } = [];

    /// <summary>Whether a wheel or a lottery follows the purchase.</summary>
    public bool MGAP { get; set; }

    public bool PurchaseMission { get; set; }

    /// <param name="stack">Whether the quantity is added to an equal good in the list, if there is one.</param>
    public void AddGood<T>(T? addedGood, bool stack)
        where T : QuillmarGood
    {
        if (addedGood == null)
        {
            QuillmarLogger.Error("Cannot add null to QuillmarGoodsList");
            return;
        }
        if (stack && Goods.OfType<T>().FirstOrDefault(good => good.Equals((QuillmarGood)addedGood)) is { } equal)
            equal.Quantity += addedGood.Quantity;
        else
            Goods.Add(addedGood);
    }

    public void AccumulateGoods(QuillmarGoodsList addedGoods, bool stack)
    {
        foreach (var good in addedGoods.Goods.ToArray())
            AddGood(good, stack);
    }

    public T? GetGood<T>()
        where T : QuillmarGood => (T?)Goods.Find(IsExactly<T>);

    public T? GetGood<T>(string goodCode)
        where T : QuillmarGood => Goods.Find(good => good.TypeCode == goodCode) as T;

    public List<T> GetGoodsOfType<T>()
        where T : QuillmarGood => [.. Goods.FindAll(IsExactly<T>).Cast<T>()];

    public List<T> GetGoodsOfType<T>(string typeCode)
        where T : QuillmarGood => [.. Goods.FindAll(good => good.TypeCode == typeCode).Cast<T>()];

    public int IndexOfGoodType<T>()
        where T : QuillmarGood => Goods.FindIndex(IsExactly<T>);

    /// <summary>The index of a good, compared by reference; -1 when the list doesn't have it.</summary>
    public int GetIndexOfGood(QuillmarGood good) => Goods.FindIndex(listed => ReferenceEquals(listed, good));

    public void ClearGoodsOfType(string typeCode) => Goods.RemoveAll(good => good.TypeCode == typeCode);

    public QuillmarGood? GetFirstGood() => Goods.FirstOrDefault();

    public override string ToString() => string.Concat(Goods.Select(good => $"{{{good}}}{Environment.NewLine}"));

    private static bool IsExactly<T>(QuillmarGood good) => good.GetType() == typeof(T);
}
