namespace Kestrune.Client.Core;

/// <summary>The hourly bonus and bonus codes.</summary>
public class BonusModel { }
