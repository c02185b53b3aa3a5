namespace Kestrune.Client.Economy;

/// <summary>The checkout of the web store.</summary>
public class AppChargeController { }
