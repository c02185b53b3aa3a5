namespace Kestrune.Client.Lobby;

/// <summary>Compares the type of a table, which may be unknown.</summary>
public static class TableGameTypeExtension
{
    public static bool IsCash(this TableGameType? type) => type == TableGameType.Cash;

    public static bool IsTournament(this TableGameType? type) => type == TableGameType.Tournament;
}
