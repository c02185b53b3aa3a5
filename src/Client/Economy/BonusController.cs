namespace Kestrune.Client.Economy;

/// <summary>Hourly and other bonuses; none is ready.</summary>
public class BonusController { }
