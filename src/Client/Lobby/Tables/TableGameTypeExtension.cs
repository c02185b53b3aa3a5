namespace Kestrune.Client.Lobby;

public static class TableGameTypeExtension
{
    public static bool IsCash(this TableGameType? type) => type == TableGameType.Cash;

    public static bool IsTournament(this TableGameType? type) => type == TableGameType.Tournament;
}
