namespace Kestrune.Client.Social;

/// <summary>Asks for a review; never on a desktop.</summary>
public class RateusController { }
