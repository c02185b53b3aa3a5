namespace Kestrune.Client.Economy;

/// <summary>
/// What the player owns for the features, such as hammers, rolls and keys, each by the code of its good. Goods are counted here
/// by themselves, however they come; a feature only says what its server told. Coins and gems stand with the player.
/// </summary>
public sealed class Purse
{
    private readonly Dictionary<(string Code, int Id), long> _owned = [];
    private readonly Dictionary<(string Code, int Id), long> _flying = [];

    /// <summary>Something that is seen has another number than before.</summary>
    public Signal onChange { get; } = new();

    /// <summary>What the player sees: all that he owns, but for what is still flying.</summary>
    public int this[string code] => (int)Total(code);

    /// <summary>The same where there may be any number of them.</summary>
    public long Total(string code) => Sum(_owned, code) - Sum(_flying, code);

    /// <summary>The same for goods of which there are several kinds.</summary>
    public int Count(string code, int id) =>
        (int)(_owned.GetValueOrDefault((code, id)) - _flying.GetValueOrDefault((code, id)));

    /// <summary>What he can use: all that the server has told of, also what is still flying or on show.</summary>
    public long Told(string code) => Sum(_owned, code) + OnShow(code).Sum(good => good.Quantity);

    /// <summary>
    /// Takes over what the server has counted. What was won or bought and is still on show is in that number, and counts here when it
    /// was delivered.
    /// </summary>
    /// <param name="coming">What came with the number, and is shown next.</param>
    public void Set(string code, long owned, params IEnumerable<QuillmarGoodsList> coming)
    {
        var later = OnShow(code, coming).Sum(good => good.Quantity);
        foreach (var key in _owned.Keys.Where(key => key.Code == code).ToArray())
            _owned.Remove(key);
        _owned[(code, 0)] = owned - later;
        onChange.Raise();
    }

    /// <summary>The same for goods of which there are several kinds.</summary>
    public void Set(string code, IEnumerable<(int Id, long Owned)> kinds)
    {
        var later = OnShow(code).ToLookup(good => good.ID, good => good.Quantity);
        foreach (var (id, owned) in kinds)
            _owned[(code, id)] = owned - later[id].Sum();
        onChange.Raise();
    }

    /// <summary>Adds what nobody sees coming, or takes away what was spent.</summary>
    public void Add(QuillmarGoodsList goods)
    {
        if (Move(_owned, goods.Goods, 1))
            onChange.Raise();
    }

    /// <summary>Forgets everything; another player has come.</summary>
    public void Clear()
    {
        _owned.Clear();
        _flying.Clear();
        onChange.Raise();
    }

    /// <summary>Adds what is seen only when it arrives.</summary>
    internal Flight TakeOff(QuillmarGoodsList goods)
    {
        Move(_owned, goods.Goods, 1);
        Move(_flying, goods.Goods, 1);
        return new(this, [.. goods.Goods.Where(IsCounted)]);
    }

    /// <summary>What the server has counted, and the player is still to see come.</summary>
    internal static IEnumerable<QuillmarGood> OnShow(string code, params IEnumerable<QuillmarGoodsList> coming) =>
        Bg.M.player.goodsOnShow.Union(coming).SelectMany(goods => goods.Goods).Where(good => good.TypeCode == code);

    private static bool IsCounted(QuillmarGood good) =>
        good is not (GoodCoins or GoodGem or GoodBag or GoodFake or GoodMGAP);

    private static long Sum(Dictionary<(string Code, int Id), long> counts, string code) =>
        counts.Where(count => count.Key.Code == code).Sum(count => count.Value);

    private static bool Move(Dictionary<(string Code, int Id), long> counts, IEnumerable<QuillmarGood> goods, int sign)
    {
        var any = false;
        foreach (var good in goods.Where(IsCounted))
        {
            var key = (good.TypeCode, good.ID);
            counts[key] = counts.GetValueOrDefault(key) + sign * good.Quantity;
            any = true;
        }
        return any;
    }

    /// <summary>Goods on their way.</summary>
    internal sealed class Flight(Purse purse, List<QuillmarGood> left)
    {
        private readonly int _login = Bg.M.player.logins;

        /// <summary>The player has logged in since, and what he was told then holds these goods already.</summary>
        public bool IsOutdated => Bg.M.player.logins != _login;

        /// <summary>One of them is there.</summary>
        public void Land(QuillmarGood good)
        {
            if (left.FindIndex(other => (other.TypeCode, other.ID) == (good.TypeCode, good.ID)) is >= 0 and var index)
                Land(index, 1);
        }

        /// <summary>So are the others, even those that nobody has seen.</summary>
        public void LandAll() => Land(0, left.Count);

        private void Land(int index, int count)
        {
            if (count == 0)
                return;
            Move(purse._flying, left.GetRange(index, count), -1);
            left.RemoveRange(index, count);
            purse.onChange.Raise();
        }
    }
}
