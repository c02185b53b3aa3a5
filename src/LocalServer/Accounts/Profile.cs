using System.Text.RegularExpressions;
using Kestrune.LocalServer.Tournaments;
using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>What a player shows of himself: name and picture, and what he has achieved.</summary>
public sealed partial class Profile(Accounts accounts, Store store) : Capability
{
    private const int LongestName = 10;
    private const int Changed = 0;
    private const int IllegalCharacters = 1;
    private const int OffensiveWord = 2;

    /// <summary>Only as whole words: many a good name has one of them inside.</summary>
    private static readonly HashSet<string> Offensive = new(StringComparer.OrdinalIgnoreCase)
    {
        "asshole",
        "bastard",
        "bitch",
        "fuck",
        "idiot",
        "shit",
        "whore",
    };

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
        var status = Judge(name);
        accounts.Change(
            session.PlayerId,
            account =>
            {
                if (status == Changed)
                    account.Nickname = name;
                if (Accounts.Avatars.Contains(avatar))
                    account.Avatar = avatar;
            }
        );
        session.Send("L4", status);
    }

    private static int Judge(string name) =>
        name.Length is 0 or > LongestName || name != SafeText.Clean(name) ? IllegalCharacters
        : Letters().Matches(name).Any(word => Offensive.Contains(word.Value)) ? OffensiveWord
        : Changed;

    [GeneratedRegex(@"\p{L}+")]
    private static partial Regex Letters();

    private void Statistics(Session session, MMessage request)
    {
        var games = accounts.Get(session.PlayerId).Games;
        var tournaments = store.Do(work => TournamentRecord.Read(work, session.PlayerId));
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
            tournaments.Played,
            tournaments.Wins.Values.Sum(),
            0, // best ring
            "", // league trophy
            "",
            0 // cup
        );
    }
}
