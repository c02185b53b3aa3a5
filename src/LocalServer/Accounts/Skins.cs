/*
 * Answers requests for the boards and dice of a player, and sends both lists unasked after a
 * login. OwnedBoards and OwnedDice work out what a player owns from fixed lists of ids and the
 * player's belongings. The lists and the check in Choose both rely on them, so a player can choose
 * what the list shows, or 0. The choice is kept in the account.
 */
using Kestrune.LocalServer.Features;
using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Tells players which boards and dice they own, and lets them choose those that they use.</summary>
public sealed class Skins(Store store) : Capability
{
    private const int Done = 0;
    private const int NotOwned = 1;

    // The dice that every player owns from the start, besides the white ones, which have the id 0.
    private static readonly int[] FirstDice = [1, 2];

    // The last board and the last dice aren't built into clients, which fetch them from this server.
    private static readonly int[] Boards = [7, 8, 9];
    /// <summary>
    /// OwnedDice and OwnedBoards only go through these lists: an id that is missing here counts as
    /// not owned, whatever the belongings say.
    /// </summary>
    private static readonly int[] Dice = [1, 2, 3, 4, 5, 6];

    /// <summary>
    /// Reads within the caller's transaction. For example, 0 and 2 are true for everybody, 3 only
    /// for players who have been given it, and 7 for nobody.
    /// </summary>
    public static bool HasDice(Transaction work, long player, int id) =>
        id == 0 || OwnedDice(new(work, player)).Contains(id);

    public override void Register(CommandTable commands)
    {
        commands.Add("O2", (session, _) => SendBoards(session));
        commands.Add("D2", (session, _) => SendDice(session));
        commands.Add(
            "O3",
            (session, request) => Choose(session, request, OwnedBoards, (account, id) => account.Board = id)
        );
        commands.Add(
            "D3",
            (session, request) => Choose(session, request, OwnedDice, (account, id) => account.Dice = id)
        );
    }

    /// <summary>
    /// Login calls this after its own reply, so clients get the lists once they know that they are
    /// logged in.
    /// </summary>
    public override void OnLogin(Session session)
    {
        SendBoards(session);
        SendDice(session);
    }

    [Cheat("XT", 2)]
    private void GiveAll(long player) =>
        store.Do(work =>
        {
            var owned = new Belongings(work, player);
            owned.Give([
                .. Dice.Select(id => new Good(Good.Dice, 1, id)),
                .. Boards.Select(id => new Good(Good.Board, 1, id)),
            ]);
        });

    /// <summary>
    /// The result is lazy and reads the belongings only when it is gone through, which must happen
    /// while the transaction is open.
    /// </summary>
    private static IEnumerable<int> OwnedDice(Belongings owned) =>
        Dice.Where(id => FirstDice.Contains(id) || owned.Count(Good.Dice, id) > 0);

    /// <summary>
    /// No board is owned from the start, so this may be empty, which leaves only board 0 to choose.
    /// </summary>
    private static IEnumerable<int> OwnedBoards(Belongings owned) =>
        Boards.Where(id => owned.Count(Good.Board, id) > 0);

    private void SendBoards(Session session)
    {
        var (owned, chosen) = Read(session, OwnedBoards, account => account.Board);
        session.Send("O2", owned.Select(id => QuillmarMessages.Group(id, $"Board {id}", id)), chosen);
    }

    private void SendDice(Session session)
    {
        var (owned, chosen) = Read(session, OwnedDice, account => account.Dice);
        session.Send("D2", owned.Select(id => QuillmarMessages.Group(id)), chosen);
    }

    /// <summary>
    /// Reads the list and the choice in one transaction, so that they match. ToList makes the lazy
    /// query run before it ends.
    /// </summary>
    private (List<int> Owned, int Chosen) Read(
        Session session,
        Func<Belongings, IEnumerable<int>> owned,
        Func<Account, int> chosen
    ) => store.Do(work => (owned(new(work, session.PlayerId)).ToList(), chosen(Accounts.Read(work, session.PlayerId))));

    /// <summary>
    /// Serves O3 and D3, which differ only in the query for owned ids and the field to set.
    /// </summary>
    private void Choose(
        Session session,
        MMessage request,
        Func<Belongings, IEnumerable<int>> owned,
        Action<Account, int> choose
    )
    {
        var id = request.GetInt(0);
        var isOwned = store.Do(work =>
        {
            // The check and the change share a transaction. 0 is let through here because the
            // owned lists don't contain it.
            var isOwned = id == 0 || owned(new(work, session.PlayerId)).Contains(id);
            if (isOwned)
                Accounts.Change(work, session.PlayerId, account => choose(account, id));
            return isOwned;
        });
        // The id is sent back even when refused: dice 3, if not owned, bring the answer 1, 3 and
        // leave the account as it was.
        session.Send(request.Code, isOwned ? Done : NotOwned, id);
    }
}
