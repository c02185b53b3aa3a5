namespace Kestrune.Client.Core;

/// <summary>The stored preferences.</summary>
public class LocalDataModel { }
