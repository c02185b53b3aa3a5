namespace Kestrune.Client.Features.Bingo;

/// <summary>The bingo in the lobby. Its badge says that a draw can be paid.</summary>
public sealed class MetaBingoButton : MetaNewsButton;
