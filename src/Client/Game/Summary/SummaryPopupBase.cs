namespace Kestrune.Client.Game;

/// <summary>The end of a game.</summary>
public abstract class SummaryPopupBase : BgPopupBase
{
    /// <summary>What the player wants next.</summary>
    public enum PostGameAction
    {
        Close = 0,
        ClaimQuest = 1,
        BuyCoins = 2,
        Challenges = 3,
        Piggy = 4,
        PiggyEvolution = 5,
        RaceEvolution = 6,
        GemsInsufficient = 7,
    }

    public sealed class PostGameData
    {
        public HashSet<PostGameAction> exitActions { get; } = [];
    }
}
