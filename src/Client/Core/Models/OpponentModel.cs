namespace Kestrune.Client.Core;

/// <summary>The player on the other side of the board.</summary>
public class OpponentModel { }
