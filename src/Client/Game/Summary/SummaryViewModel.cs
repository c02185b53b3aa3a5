namespace Kestrune.Client.Game;

/// <summary>The parts of the popup at the end of a game.</summary>
public sealed class SummaryViewModel : Component
{
    [field: FromView]
    public AvatarView playerProfilePicture { get; } = null!;

    [field: FromView]
    public AvatarView opponentProfilePicture { get; } = null!;

    [field: FromView]
    public MultiImage playerFlag { get; } = null!;

    [field: FromView]
    public MultiImage opponentFlag { get; } = null!;

    [field: FromView]
    public TextField txtPlayerName { get; } = null!;

    [field: FromView]
    public TextField txtOpponentName { get; } = null!;

    [field: FromView]
    public TextField txtScore { get; } = null!;

    /// <summary>The coins that the game brought or cost, with a picture of a coin.</summary>
    [field: FromView]
    public Node prize { get; } = null!;

    /// <summary>The plus or minus before the coins.</summary>
    [field: FromView]
    public Node sign { get; } = null!;

    /// <summary>The number of coins that the player has won or lost.</summary>
    [field: FromView]
    public TextField txtWinPrice { get; } = null!;

    [field: FromView]
    public SummaryFactors factors { get; } = null!;

    [field: FromView]
    public TextField txtXpAmount { get; } = null!;

    /// <summary>The experience that the game brought.</summary>
    [field: FromView]
    public Node xp { get; } = null!;

    /// <summary>The factor on the experience, shown when it is above 1.</summary>
    [field: FromView]
    public Node xpBoost { get; } = null!;

    [field: FromView]
    public TextField txtXpBoost { get; } = null!;

    [field: FromView]
    public SummaryReason why { get; } = null!;

    /// <summary>The titles above the result, which move up to make room for a reason.</summary>
    [field: FromView]
    public Node titles { get; } = null!;

    /// <summary>The picture over the result of a lost game; null after a won one.</summary>
    [field: FromView(Optional = true)]
    public MultiImage? imgTitle { get; }

    [field: FromView]
    public Button newGameBtn { get; } = null!;

    /// <summary>The voucher on the button for a new game, shown if that game will spend one.</summary>
    [field: FromView]
    public Node newGameVoucher { get; } = null!;

    [field: FromView]
    public Button rematchBtn { get; } = null!;

    /// <summary>Where the coins begin their flight to the balance.</summary>
    [field: FromView]
    public Node coinIcon { get; } = null!;

    [field: FromView]
    public Node xpIcon { get; } = null!;

    [field: FromView]
    public GameHeaderView gameHeaderView { get; } = null!;

    /// <summary>The older kind of piggy bank, shown while the player has one.</summary>
    [field: FromView]
    public HeaderPiggyView savedPiggy { get; } = null!;

    [field: FromView]
    public SummaryChallengeHeaderView challengeHeader { get; } = null!;

    [field: FromView]
    public Node bubbleContainer { get; } = null!;

    [field: FromView]
    public TextField bubbleTxt { get; } = null!;

    [field: FromView]
    public SummaryPacks packs { get; } = null!;

    [field: FromView]
    public CoinsForPointsSliderView coinsForPointsSlider { get; } = null!;
}
