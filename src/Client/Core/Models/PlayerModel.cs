namespace Kestrune.Client.Core;

/// <summary>The player who is logged in.</summary>
public class PlayerModel { }
