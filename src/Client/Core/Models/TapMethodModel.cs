namespace Kestrune.Client.Core;

/// <summary>How the player likes to move checkers.</summary>
public class TapMethodModel { }
