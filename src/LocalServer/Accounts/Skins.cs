using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>The boards and dice that a player owns, and those he plays with.</summary>
public sealed class Skins(Accounts accounts) : Capability
{
    private const int Done = 0;
    private const int NotOwned = 1;

    // The plain board and white dice belong to everybody and aren't listed.
    private static readonly int[] Boards = [];
    private static readonly int[] Dice = [1, 2];

    public static bool HasDice(int id) => id == 0 || Dice.Contains(id);

    public override void Register(CommandTable commands)
    {
        commands.Add("O2", (session, _) => SendBoards(session, accounts.Get(session.PlayerId)));
        commands.Add("D2", (session, _) => SendDice(session, accounts.Get(session.PlayerId)));
        commands.Add("O3", (session, request) => Choose(session, request, Boards, (account, id) => account.Board = id));
        commands.Add("D3", (session, request) => Choose(session, request, Dice, (account, id) => account.Dice = id));
    }

    public override void OnLogin(Session session)
    {
        var account = accounts.Get(session.PlayerId);
        SendBoards(session, account);
        SendDice(session, account);
    }

    private static void SendBoards(Session session, Account account) =>
        session.Send("O2", Boards.Select(id => QuillmarMessages.Group(id, $"Board {id}", id)), account.Board);

    private static void SendDice(Session session, Account account) =>
        session.Send("D2", Dice.Select(id => QuillmarMessages.Group(id)), account.Dice);

    private void Choose(Session session, MMessage request, int[] owned, Action<Account, int> choose)
    {
        var id = request.GetInt(0);
        var status = id == 0 || owned.Contains(id) ? Done : NotOwned;
        if (status == Done)
            accounts.Change(session.PlayerId, account => choose(account, id));
        session.Send(request.Code, status, id);
    }
}
