namespace Kestrune.Client.Lobby;

/// <summary>Gifts between players; none is waiting.</summary>
public class GiftsController { }
