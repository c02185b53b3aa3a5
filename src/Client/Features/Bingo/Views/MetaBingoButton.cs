namespace Kestrune.Client.Features.Bingo;

/// <summary>The bingo's button in the lobby. Its badge says that the player has enough balls for a draw.</summary>
public sealed class MetaBingoButton : MetaNewsButton;
