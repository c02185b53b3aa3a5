namespace Kestrune.LocalServer.Features;

/// <summary>
/// Pays players what ended plans still owe them, and notes it until the client is told, which shows it when the player is in the lobby.
/// </summary>
internal static class EndedPlans
{
    private const string Kind = "ended plans";

    /// <summary>The names by which clients know features, where they aren't the ones of the configuration.</summary>
    private static readonly Dictionary<string, string> Names = new()
    {
        ["dice"] = "quest",
        ["monopoly"] = "diceboard",
        ["SnL"] = "snakes",
        ["TileMatching"] = "tiles",
    };

    /// <summary>Gives a player what a feature's ended plans owe them.</summary>
    public static void Pay(Belongings goods, string feature, IEnumerable<Good> owed)
    {
        Good[] paid =
        [
            .. Good.Sum(owed.Select(goods.AsGiven).SelectMany(good => good.Content)).Where(good => good.Quantity > 0),
        ];
        if (paid.Length == 0)
            return;
        goods.Give(paid);
        goods.Work.Write(Kind, goods.Player, Read(goods.Work, goods.Player).Append(new(feature, paid)).ToArray());
    }

    /// <summary>Tells a player of everything that was paid and not told yet.</summary>
    /// <param name="isCounted">Whether the client's amounts already include these goods, as after a login.</param>
    public static void Tell(Transaction work, Session session, bool isCounted)
    {
        foreach (var (feature, goods) in Read(work, session.PlayerId))
            BonusDesk.Award(
                session,
                BonusDesk.EndedPlan,
                goods.Where(good => good.Code == Good.Coins).Sum(good => good.Quantity),
                0,
                Accounts.Read(work, session.PlayerId),
                gems: goods.Where(good => good.Code == Good.Gems).Sum(good => good.Quantity),
                more: [Names.GetValueOrDefault(feature, feature.ToLowerInvariant()), Good.List(goods), isCounted]
            );
        work.Delete(Kind, session.PlayerId);
    }

    private static Payment[] Read(Transaction work, long player) => work.Read<Payment[]>(Kind, player) ?? [];

    private sealed record Payment(string Feature, Good[] Goods);
}
