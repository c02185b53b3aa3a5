namespace Kestrune.Client.Lobby;

/// <summary>Tells whether a table is for coins or for a tournament. A table of an unknown type, null, is neither.</summary>
public static class TableGameTypeExtension
{
    public static bool IsCash(this TableGameType? type) => type == TableGameType.Cash;

    public static bool IsTournament(this TableGameType? type) => type == TableGameType.Tournament;
}
