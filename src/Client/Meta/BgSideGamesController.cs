namespace Kestrune.Client.Meta;

/// <summary>Side games; none is open.</summary>
public class BgSideGamesController { }
