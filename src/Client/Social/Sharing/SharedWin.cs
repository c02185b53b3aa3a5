namespace Kestrune.Client.Social;

/// <summary>A win as others see it on a shared picture.</summary>
/// <param name="Caption">The words below the photo. Others read them, so they never say "you".</param>
/// <param name="Coins">The coins that the win has brought.</param>
/// <param name="Photo">What the photo shows; null for the board on which the player has won.</param>
public sealed record SharedWin(FaceookShareEventId Event, string Caption, long Coins, Node? Photo = null);

/// <summary>A popup about a win that can be shared as a picture.</summary>
public interface ISharesWin
{
    SharedWin sharedWin { get; }
}
