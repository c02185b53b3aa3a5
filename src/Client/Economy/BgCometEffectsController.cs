namespace Kestrune.Client.Economy;

/// <summary>Coins and stars that fly to their place.</summary>
public class BgCometEffectsController { }
