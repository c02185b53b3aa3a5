using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Kestrune.LocalServer.Tournaments;
using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Changes a player's name and picture, and answers requests for the statistics in the profile.</summary>
public sealed partial class Profile(Accounts accounts, Store store) : Capability
{
    private const int LongestName = 10;
    private const int Changed = 0;
    private const int IllegalCharacters = 1;
    private const int OffensiveWord = 2;

    /// <summary>Characters that Unicode counts as letters, marks or signs, but that show nothing.</summary>
    private static readonly int[] BlankLetters = [0x034F, 0x115F, 0x1160, 0x17B4, 0x17B5, 0x2800, 0x3164, 0xFFA0];

    /// <summary>Words that a name may not contain. Only whole words count: many a good name has one of them inside.</summary>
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

    /// <summary>Changes the player's name and picture. When the name is refused, the picture isn't changed either.</summary>
    private void Rename(Session session, MMessage request)
    {
        var name = request.GetString(0).Trim();
        var avatar = request.TryGetString(1);
        var status = Judge(name);
        if (status == Changed)
            accounts.Change(
                session.PlayerId,
                account =>
                {
                    account.Nickname = name;
                    if (Accounts.Avatars.Contains(avatar))
                        account.Avatar = avatar;
                }
            );
        session.Send("L4", status);
    }

    private static int Judge(string name) =>
        name.Length is 0 or > LongestName
        || name != SafeText.Clean(name)
        || name.EnumerateRunes().Any(IsInvisible)
        || Generated().IsMatch(name)
            ? IllegalCharacters
        : Letters().Matches(name).Any(word => Offensive.Contains(word.Value)) ? OffensiveWord
        : Changed;

    /// <summary>Whether a character can't be seen or reverses the text around it, and so could hide who a player is.</summary>
    private static bool IsInvisible(Rune rune) =>
        Rune.GetUnicodeCategory(rune)
            is UnicodeCategory.Format
                or UnicodeCategory.PrivateUse
                or UnicodeCategory.OtherNotAssigned
                or UnicodeCategory.LineSeparator
                or UnicodeCategory.ParagraphSeparator
        || (Rune.IsWhiteSpace(rune) && rune.Value != ' ')
        || BlankLetters.Contains(rune.Value);

    [GeneratedRegex(@"\p{L}+")]
    private static partial Regex Letters();

    /// <summary>Matches names such as "PL2024", which clients take for generated ones and don't show.</summary>
    [GeneratedRegex("^pl[0-9]{3}", RegexOptions.IgnoreCase)]
    private static partial Regex Generated();

    private void Statistics(Session session, MMessage request)
    {
        var account = accounts.Get(session.PlayerId);
        var games = account.Games;
        var tournaments = store.Do(work => TournamentRecord.Read(work, session.PlayerId));
        session.Send(
            "LA",
            games.Played,
            games.WinPercent,
            games.Streak,
            games.DoublesOffered,
            games.AcceptedPercent,
            games.HighestDouble,
            // Before the first game, the highest bet isn't real: it stands for the level on which the player began.
            games.Played > 0
                ? games.HighestBet
                : 0,
            games.BiggestWin,
            tournaments.Played,
            tournaments.Wins.Values.Sum(),
            tournaments.BestRing(account.Level),
            "", // league trophy
            "",
            (int)tournaments.BestCup(account.Level)
        );
    }
}
