namespace Kestrune.Client.Social;

/// <summary>What a picture for others tells of a win.</summary>
/// <param name="Event">What has happened.</param>
/// <param name="Caption">Below the photo. Others read it, so it never says "you".</param>
/// <param name="Coins">What it has brought.</param>
/// <param name="Photo">What is seen on it; none for the board on which the player has won.</param>
public sealed record SharedWin(FaceookShareEventId Event, string Caption, long Coins, Node? Photo = null);

/// <summary>A popup about a win, of which a picture can be made.</summary>
public interface ISharesWin
{
    SharedWin sharedWin { get; }
}
