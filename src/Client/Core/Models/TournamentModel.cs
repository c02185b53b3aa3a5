namespace Kestrune.Client.Core;

/// <summary>Tournaments.</summary>
public class TournamentModel { }
