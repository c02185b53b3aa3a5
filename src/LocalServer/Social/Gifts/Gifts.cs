namespace Kestrune.LocalServer;

/// <summary>Stores the gifts of coins that friends send each other. A player can send each friend one gift a day.</summary>
public sealed class Gifts(Store store, BonusPlan plan)
{
    private const string Kind = "gifts";

    /// <summary>Clients show "Somebody" for this name, but would leave out a gift whose sender's name is empty.</summary>
    private const string NoName = " ";

    /// <summary>The friends to whom the player can give nothing more today.</summary>
    public IReadOnlyCollection<long> Excluded(long player) =>
        store.Do(work =>
        {
            var own = Open(work, player);
            return Friends
                .Of(work, player)
                .Where(friend => own.Given.Contains(friend) || !CanGet(Open(work, friend)))
                .ToList();
        });

    /// <summary>The id and name of the sender of each gift that waits for the player. The name of a deleted sender is a space.</summary>
    public IReadOnlyList<(long Id, string Name)> SendersTo(long player) =>
        store.Do(work =>
            Open(work, player)
                .Waiting.Select(gift => (gift.From, work.Read<Account>(Accounts.Kind, gift.From)?.Nickname ?? NoName))
                .ToList()
        );

    /// <summary>
    /// Sends a gift to those of the given players who are friends, and who can still get one from the player today.
    /// </summary>
    /// <returns>The friends who have got a gift.</returns>
    public IReadOnlyList<long> Send(long player, IEnumerable<long> friends) =>
        store.Do(work =>
        {
            var own = Open(work, player);
            var pleased = new List<long>();
            foreach (var friend in Friends.Of(work, player).Intersect(friends))
            {
                var box = Open(work, friend);
                if (!CanGet(box) || !own.Given.Add(friend))
                    continue;
                box.Received++;
                box.Waiting.Add(new(work.Count(Kind), player));
                work.Write(Kind, friend, box);
                pleased.Add(friend);
            }
            work.Write(Kind, player, own);
            return pleased;
        });

    /// <summary>Pays the player for all waiting gifts from these senders.</summary>
    /// <returns>The coins, the player's account, and the sender of each gift; null if there are no gifts.</returns>
    public (long Coins, Account Account, IEnumerable<long> Senders)? Collect(
        long player,
        IReadOnlyCollection<long> senders
    ) =>
        store.Do<(long, Account, IEnumerable<long>)?>(work =>
        {
            var box = Open(work, player);
            var gifts = box.Waiting.Where(gift => senders.Contains(gift.From)).ToList();
            if (gifts.Count == 0)
                return null;
            long coins = BonusPlan.For(Accounts.Read(work, player), plan.Gift);
            foreach (var gift in gifts)
            {
                Accounts.Settle(work, $"gift {gift.Number}", (player, account => account.Coins += coins));
                box.Waiting.Remove(gift);
            }
            work.Write(Kind, player, box);
            return (gifts.Count * coins, Accounts.Read(work, player), gifts.Select(gift => gift.From));
        });

    private bool CanGet(GiftBox box) => box.Received < plan.GiftsReceived;

    private static GiftBox Open(Transaction work, long player)
    {
        var box = work.Read<GiftBox>(Kind, player) ?? new GiftBox();
        var today = Days.DateOf(work, player);
        if (box.Day != today)
            (box.Day, box.Given, box.Received) = (today, [], 0);
        return box;
    }
}
