namespace Kestrune.Client.Comms;

/// <summary>The packages of the store.</summary>
public class Cashier { }
