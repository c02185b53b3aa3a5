namespace Kestrune.Stage;

/// <summary>The machine lacks something that the program can't do without; the message says what, for the player.</summary>
public sealed class PlatformException(string message) : Exception(message);
