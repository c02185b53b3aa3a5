namespace Kestrune.Client.Tournaments;

/// <summary>A knock-out among many, or a row of games against one.</summary>
public enum TournamentType
{
    Regular = 0,
    Series = 1,
}
