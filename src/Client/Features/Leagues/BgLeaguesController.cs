namespace Kestrune.Client.Features.Leagues;

/// <summary>Leagues; no season is active.</summary>
public class BgLeaguesController { }
