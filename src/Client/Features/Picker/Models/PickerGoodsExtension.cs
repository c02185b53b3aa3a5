namespace Kestrune.Client.Features.Picker;

/// <summary>Recognises the goods by which the server says that a box holds a gem, the cup, the snake, or nothing.</summary>
public static class PickerGoodsExtension
{
    public const int FirstGem = 30;
    public const int LastGem = 34;
    public const int Jackpot = 35;
    public const int Disqualify = 36;
    public const int Empty = 37;
    public const int Fail = 40;

    public static bool IsFakeItem(this QuillmarGoodsList? goods) => Marker(goods) != null;

    public static bool IsPickerGemItem(this QuillmarGoodsList? goods) =>
        Marker(goods)?.ID is >= FirstGem and <= LastGem;

    public static bool IsJackpotItem(this QuillmarGoodsList? goods) => Marker(goods)?.ID == Jackpot;

    public static bool IsDisqualifyItem(this QuillmarGoodsList? goods) => Marker(goods)?.ID == Disqualify;

    public static bool IsEmptyItem(this QuillmarGoodsList? goods) => Marker(goods)?.ID == Empty;

    /// <summary>
    /// Whether the goods stand for the bomb that ends a mini-game. The chests of mini-games can hold it, the picker's boxes can't.
    /// </summary>
    public static bool IsFakeFailItem(this QuillmarGoodsList? goods) => Marker(goods)?.ID == Fail;

    /// <summary>The id of a gem; -1 for other goods.</summary>
    public static int GetGemId(this QuillmarGoodsList? goods) => goods.IsPickerGemItem() ? Marker(goods)!.ID : -1;

    /// <summary>How many gems the goods stand for. Only called for goods that stand for gems.</summary>
    public static int GetGemQuantity(this QuillmarGoodsList? goods) => (int)(Marker(goods)?.Quantity ?? 0);

    private static GoodFake? Marker(QuillmarGoodsList? goods) => goods?.GetGoodsOfType<GoodFake>().FirstOrDefault();
}
