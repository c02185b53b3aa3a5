using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>What a player shows of himself: name and picture, and what he has achieved.</summary>
public sealed class Profile(Accounts accounts) : Capability
{
    private const int LongestName = 10;
    private const int Changed = 0;
    private const int IllegalCharacters = 1;

    public override void Register(CommandTable commands)
    {
        commands.Add("L4", Rename);
        commands.Add("LA", Statistics);
    }

    private void Rename(Session session, MMessage request)
    {
        var name = request.GetString(0).Trim();
        var avatar = request.TryGetString(1);
        if (name.Length is 0 or > LongestName || name != SafeText.Clean(name))
        {
            session.Send("L4", IllegalCharacters);
            return;
        }
        accounts.Change(
            session.PlayerId,
            account =>
            {
                account.Nickname = name;
                if (Accounts.Avatars.Contains(avatar))
                    account.Avatar = avatar;
            }
        );
        session.Send("L4", Changed);
    }

    private void Statistics(Session session, MMessage request)
    {
        var games = accounts.Get(session.PlayerId).Games;
        session.Send(
            "LA",
            games.Played,
            games.WinPercent,
            games.Streak,
            games.DoublesOffered,
            games.AcceptedPercent,
            games.HighestDouble,
            games.HighestBet,
            games.BiggestWin,
            0, // tournaments: played, won, best ring
            0,
            0,
            "", // league trophy
            "",
            0 // cup
        );
    }
}
