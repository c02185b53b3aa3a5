namespace Kestrune.Client.Economy;

/// <summary>The store and its purchases.</summary>
public class StoreController { }
