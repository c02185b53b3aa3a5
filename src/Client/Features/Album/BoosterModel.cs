namespace Kestrune.Client.Features.Album;

/// <summary>Boosters of the album.</summary>
public class BoosterModel { }
