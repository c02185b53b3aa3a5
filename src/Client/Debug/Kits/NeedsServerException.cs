namespace Kestrune.Client.Debug;

/// <summary>A cheat that nobody answers while a feature is played without a server.</summary>
public sealed class NeedsServerException() : NotSupportedException("This needs a server.");
