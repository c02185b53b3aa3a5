namespace Kestrune.Client.Features.Framework;

/// <summary>Boosters during a game; none is owned.</summary>
public class BgBoosterController { }
