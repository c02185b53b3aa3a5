namespace Kestrune.Client.Lobby;

/// <summary>
/// The kinds of content that a new level can open. The kind of a table is the name of its <see cref="TableGameType"/>.
/// </summary>
internal static class NewContentKind
{
    public const string Cash = "C";
    public const string Tournament = "T";
    public const string Leaderboard = "L";
    public const string Challenges = "CH";
    public const string Contest = "CO";
    public const string Races = "R";
    public const string DiceQuest = "DQ";
    public const string Album = "AL";
}
