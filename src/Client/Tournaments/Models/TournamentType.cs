namespace Kestrune.Client.Tournaments;

/// <summary>
/// Whether a tournament is a knock-out among many players, or has a match against one opponent in each round.
/// </summary>
public enum TournamentType
{
    Regular = 0,
    Series = 1,
}
