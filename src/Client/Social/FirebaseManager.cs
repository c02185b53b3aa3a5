namespace Kestrune.Client.Social;

/// <summary>Crash reports; a desktop sends none.</summary>
public class FirebaseManager : Component { }
