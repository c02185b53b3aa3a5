namespace Kestrune.LocalServer.Features;

/// <summary>
/// What players own. Coins, gems and experience are part of their accounts; everything else, such as the hammers of one
/// feature that another one gives away, is counted here, and stays when a plan ends.
/// </summary>
public static class Belongings
{
    private const string Kind = "belongings";

    /// <summary>Gives goods within the work that found out that they are due, so that both happen once or not at all.</summary>
    public static void Give(Transaction work, long player, IEnumerable<Good> goods)
    {
        foreach (var good in goods)
            Give(work, player, good);
    }

    public static long Count(Transaction work, long player, string code) => Read(work, player).GetValueOrDefault(code);

    public static void Set(Transaction work, long player, string code, long quantity)
    {
        var owned = Read(work, player);
        owned[code] = Math.Max(0, quantity);
        work.Write(Kind, player, owned);
    }

    /// <summary>False, and nothing taken, when the player has less.</summary>
    public static bool Take(Transaction work, long player, string code, long quantity)
    {
        var owned = Read(work, player);
        if (owned.GetValueOrDefault(code) < quantity)
            return false;
        owned[code] -= quantity;
        work.Write(Kind, player, owned);
        return true;
    }

    private static void Give(Transaction work, long player, Good good)
    {
        switch (good.Code)
        {
            case Good.Marker:
                break;
            case Good.Coins:
                Accounts.Change(work, player, account => account.Coins += good.Quantity);
                break;
            case Good.Gems:
                Accounts.Change(work, player, account => account.Gems += good.Quantity);
                break;
            case Good.Experience:
                Accounts.Change(work, player, account => account.Experience += good.Quantity);
                break;
            default:
                var owned = Read(work, player);
                owned[good.Code] = owned.GetValueOrDefault(good.Code) + good.Quantity;
                work.Write(Kind, player, owned);
                break;
        }
    }

    private static Dictionary<string, long> Read(Transaction work, long player) =>
        work.Read<Dictionary<string, long>>(Kind, player) ?? [];
}
