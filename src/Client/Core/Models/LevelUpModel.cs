namespace Kestrune.Client.Core;

/// <summary>What a new level brought.</summary>
public class LevelUpModel { }
