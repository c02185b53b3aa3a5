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

    /// <summary>A name that is refused doesn't cost the player the picture that came with it.</summary>
    private void Rename(Session session, MMessage request)
    {
        var name = request.GetString(0).Trim();
        var avatar = request.TryGetString(1);
        var isGood = name.Length is > 0 and <= LongestName && name == SafeText.Clean(name);
        accounts.Change(
            session.PlayerId,
            account =>
            {
                if (isGood)
                    account.Nickname = name;
                if (Accounts.Avatars.Contains(avatar))
                    account.Avatar = avatar;
            }
        );
        session.Send("L4", isGood ? Changed : IllegalCharacters);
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
