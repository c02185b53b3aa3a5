namespace Kestrune.Client.Core;

/// <summary>Downloads the configuration and applies it.</summary>
public class ConfigController { }
