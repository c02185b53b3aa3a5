namespace Kestrune.Client.Features.Snakes;

/// <summary>Snakes and ladders; no plan is active.</summary>
public class BgSnLController { }
