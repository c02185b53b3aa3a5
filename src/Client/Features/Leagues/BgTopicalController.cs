namespace Kestrune.Client.Features.Leagues;

/// <summary>Topical events; none is active.</summary>
public class BgTopicalController { }
