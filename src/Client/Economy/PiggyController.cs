namespace Kestrune.Client.Economy;

/// <summary>The piggy bank; none is active.</summary>
public class PiggyController { }
