namespace Kestrune.Client.Features.Bingo;

/// <summary>Bingo; no plan is active.</summary>
public class BgBingoController { }
