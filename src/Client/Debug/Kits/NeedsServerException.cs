namespace Kestrune.Client.Debug;

/// <summary>Thrown by cheats that don't work while a feature is played without a server.</summary>
public sealed class NeedsServerException() : NotSupportedException("This needs a server.");
