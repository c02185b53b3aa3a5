namespace Kestrune.Stage;

/// <summary>Thrown when the machine lacks something that the program needs. The message tells the player what.</summary>
public sealed class PlatformException(string message) : Exception(message);
