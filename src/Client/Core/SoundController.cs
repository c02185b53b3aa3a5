namespace Kestrune.Client.Core;

/// <summary>Effects and music by name.</summary>
public class SoundController { }
