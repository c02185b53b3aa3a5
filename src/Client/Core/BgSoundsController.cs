namespace Kestrune.Client.Core;

/// <summary>The places from which this client's banners are heard. What belongs to the game is played by its name.</summary>
public sealed class BgSoundsController : SoundsController;
