namespace Kestrune.Client.Economy;

/// <summary>
/// Counts the player's goods for the features, such as hammers and rolls. Coins and gems are kept by <see cref="PlayerModel"/>.
/// </summary>
public sealed class GoodsModel
{
    private readonly Dictionary<(string Code, int Id), long> _owned = [];
    private Dictionary<(string Code, int Id), long> _flying = [];

    /// <summary>Raised when an amount that the player sees may have changed.</summary>
    public Signal onChange { get; } = new();

    /// <summary>The amount of a good that the player sees, without what is still flying.</summary>
    public int this[string code] => (int)Total(code);

    /// <summary>
    /// The amount of a good that the player sees, for goods that may outgrow an int. Never less than 0, although the player may have
    /// spent goods already that are still on show.
    /// </summary>
    public long Total(string code) =>
        Math.Max(
            0,
            (code is GoodGem.CODE or GoodGemAlt.CODE ? Bg.M.player.gemBalance : Sum(_owned, code)) - Sum(_flying, code)
        );

    /// <summary>The amount that the player sees of one version of a good, such as one of the bingo boosters.</summary>
    public int Count(string code, int id) =>
        (int)(_owned.GetValueOrDefault((code, id)) - _flying.GetValueOrDefault((code, id)));

    /// <summary>The amount of a good that the player can use, including what is still flying or on show.</summary>
    public long Told(string code) => Sum(_owned, code) + OnShow(code).Sum(good => good.Quantity);

    /// <summary>
    /// Sets the amount of a good that the server reports. What is still to be shown to the player is left out until it is
    /// delivered.
    /// </summary>
    /// <param name="coming">
    /// Goods that the amount already includes, but that are shown to the player only after this call.
    /// </param>
    public void Set(string code, long owned, params IEnumerable<QuillmarGoodsList> coming)
    {
        var later = OnShow(code, coming).Sum(good => good.Quantity);
        foreach (var key in _owned.Keys.Where(key => key.Code == code).ToArray())
            _owned.Remove(key);
        _owned[(code, 0)] = owned - later;
        onChange.Raise();
    }

    /// <summary>Sets the amounts that the server reports for the versions of a good, such as the bingo boosters.</summary>
    public void Set(string code, IEnumerable<(int Id, long Owned)> kinds)
    {
        var later = OnShow(code).ToLookup(good => good.ID, good => good.Quantity);
        foreach (var (id, owned) in kinds)
            _owned[(code, id)] = owned - later[id].Sum();
        onChange.Raise();
    }

    /// <summary>Adds goods that don't fly, or takes away goods that were spent.</summary>
    public void Add(QuillmarGoodsList goods)
    {
        if (Move(_owned, goods.Goods.Where(IsCounted), 1))
            onChange.Raise();
    }

    /// <summary>Forgets all goods, since another player has logged in.</summary>
    public void Clear()
    {
        _owned.Clear();
        // The earlier player's goods may still be flying, and mustn't land among the new player's.
        _flying = [];
        onChange.Raise();
    }

    /// <summary>Adds goods that the player sees only when they have arrived.</summary>
    internal Flight TakeOff(QuillmarGoodsList goods)
    {
        Move(_owned, goods.Goods.Where(IsCounted), 1);
        // The balance of gems includes these at once, and a strip would count them twice.
        var flying = goods.Goods.FindAll(good => good is GoodGem || IsCounted(good));
        Move(_flying, flying, 1);
        return new(this, flying);
    }

    /// <summary>The goods of one kind that the server has counted, and that are still to be shown to the player.</summary>
    internal static IEnumerable<QuillmarGood> OnShow(string code, params IEnumerable<QuillmarGoodsList> coming)
    {
        var shown = Bg.M.player.goodsOnShow.Union(coming);
        return shown.SelectMany(goods => goods.WithContents()).Where(good => good.TypeCode == code);
    }

    private static bool IsCounted(QuillmarGood good) =>
        good is not (GoodCoins or GoodGem or GoodBag or GoodFake or GoodMGAP);

    private static long Sum(Dictionary<(string Code, int Id), long> counts, string code) =>
        counts.Where(count => count.Key.Code == code).Sum(count => count.Value);

    private static bool Move(Dictionary<(string Code, int Id), long> counts, IEnumerable<QuillmarGood> goods, int sign)
    {
        var any = false;
        foreach (var good in goods)
        {
            var key = (good.TypeCode, good.ID);
            counts[key] = counts.GetValueOrDefault(key) + sign * good.Quantity;
            any = true;
        }
        return any;
    }

    /// <summary>Goods on their way to the places where they are counted.</summary>
    internal sealed class Flight(GoodsModel model, List<QuillmarGood> left)
    {
        private readonly Dictionary<(string Code, int Id), long> _flying = model._flying;
        private readonly int _login = Bg.M.player.logins;

        /// <summary>
        /// Whether the player has logged in again since the goods took off. The amounts from that login already include them.
        /// </summary>
        public bool IsOutdated => Bg.M.player.logins != _login;

        /// <summary>Counts a good that has arrived.</summary>
        public void Land(QuillmarGood good)
        {
            if (left.FindIndex(other => (other.TypeCode, other.ID) == (good.TypeCode, good.ID)) is >= 0 and var index)
                Land(index, 1);
        }

        /// <summary>Counts all goods that haven't arrived yet, even those that nobody has seen.</summary>
        public void LandAll() => Land(0, left.Count);

        private void Land(int index, int count)
        {
            if (count == 0)
                return;
            Move(_flying, left.GetRange(index, count), -1);
            left.RemoveRange(index, count);
            model.onChange.Raise();
        }
    }
}
