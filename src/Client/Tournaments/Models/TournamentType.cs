namespace Kestrune.Client.Tournaments;

/// <summary>Whether a tournament is a knock-out among many, or a row of games against one.</summary>
public enum TournamentType
{
    Regular = 0,
    Series = 1,
}
