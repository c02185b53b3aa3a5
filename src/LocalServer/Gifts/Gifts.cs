namespace Kestrune.LocalServer;

/// <summary>
/// Keeps the coins that players give each other: one gift a day for each friend, collected once, and only so many for who
/// gives and who gets.
/// </summary>
public sealed class Gifts(Store store, BonusPlan plan, TimeProvider time)
{
    private const string Kind = "gifts";

    private DateOnly Today => DateOnly.FromDateTime(time.GetUtcNow().UtcDateTime);

    /// <summary>Whom the player has given something today.</summary>
    public IReadOnlyCollection<long> GivenBy(long player) => store.Do(work => Open(work, player).Given);

    public IReadOnlyList<Account> SendersTo(long player) =>
        store.Do(work =>
            Open(work, player)
                .Waiting.Select(gift => gift.From)
                .Distinct()
                .Select(id => Accounts.Read(work, id))
                .ToList()
        );

    /// <summary>Strangers to the server, the player himself and those who have their gift already are passed over.</summary>
    public void Send(long player, IEnumerable<long> friends) =>
        store.Do(work =>
        {
            var own = Open(work, player);
            foreach (var friend in friends.Where(friend => friend != player && Accounts.Exists(work, friend)))
            {
                var box = Open(work, friend);
                if (own.Given.Count >= plan.GiftsGiven || box.Received >= plan.GiftsReceived || !own.Given.Add(friend))
                    continue;
                box.Received++;
                box.Waiting.Add(new(work.Count(Kind), player));
                work.Write(Kind, friend, box);
            }
            work.Write(Kind, player, own);
            return true;
        });

    /// <summary>Pays all that wait from these senders in one piece of work; null when there are none.</summary>
    public (int Coins, Account Account)? Collect(long player, IReadOnlyCollection<long> senders) =>
        store.Do<(int, Account)?>(work =>
        {
            var box = Open(work, player);
            var gifts = box.Waiting.Where(gift => senders.Contains(gift.From)).ToList();
            if (gifts.Count == 0)
                return null;
            foreach (var gift in gifts)
            {
                Accounts.Settle(work, $"gift {gift.Number}", (player, account => account.Coins += plan.Gift));
                box.Waiting.Remove(gift);
            }
            work.Write(Kind, player, box);
            return (gifts.Count * plan.Gift, Accounts.Read(work, player));
        });

    private GiftBox Open(Transaction work, long player)
    {
        var box = work.Read<GiftBox>(Kind, player) ?? new GiftBox();
        if (box.Day != Today)
            (box.Day, box.Given, box.Received) = (Today, [], 0);
        return box;
    }
}
