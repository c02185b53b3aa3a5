namespace Kestrune.Client.Game;

/// <summary>What stands on the end of a game.</summary>
public sealed class SummaryViewModel : Component
{
    [field: FromView(nameof(playerProfilePicture))]
    public AvatarView playerProfilePicture { get; } = null!;

    [field: FromView(nameof(opponentProfilePicture))]
    public AvatarView opponentProfilePicture { get; } = null!;

    [field: FromView(nameof(playerFlag))]
    public MultiImage playerFlag { get; } = null!;

    [field: FromView(nameof(opponentFlag))]
    public MultiImage opponentFlag { get; } = null!;

    [field: FromView(nameof(txtPlayerName))]
    public TextField txtPlayerName { get; } = null!;

    [field: FromView(nameof(txtOpponentName))]
    public TextField txtOpponentName { get; } = null!;

    [field: FromView(nameof(txtScore))]
    public TextField txtScore { get; } = null!;

    /// <summary>Coins are shown to the winner only.</summary>
    [field: FromView(nameof(txtWinPrice), Optional = true)]
    public TextField? txtWinPrice { get; }

    [field: FromView(nameof(txtXpAmount))]
    public TextField txtXpAmount { get; } = null!;

    /// <summary>The picture over a lost game; a won one has words instead.</summary>
    [field: FromView(nameof(imgTitle), Optional = true)]
    public MultiImage? imgTitle { get; }

    [field: FromView(nameof(newGameBtn))]
    public Button newGameBtn { get; } = null!;

    [field: FromView(nameof(rematchBtn))]
    public Button rematchBtn { get; } = null!;

    /// <summary>Where the coins set out.</summary>
    [field: FromView(nameof(coinIcon), Optional = true)]
    public Node? coinIcon { get; }

    [field: FromView(nameof(xpIcon))]
    public Node xpIcon { get; } = null!;

    [field: FromView(nameof(gameHeaderView))]
    public GameHeaderView gameHeaderView { get; } = null!;

    [field: FromView(nameof(challengeHeader))]
    public SummaryChallengeHeaderView challengeHeader { get; } = null!;

    [field: FromView(nameof(bubbleContainer))]
    public Node bubbleContainer { get; } = null!;

    [field: FromView(nameof(bubbleTxt))]
    public TextField bubbleTxt { get; } = null!;

    [field: FromView(nameof(packs))]
    public SummaryPacks packs { get; } = null!;

    [field: FromView(nameof(coinsForPointsSlider))]
    public CoinsForPointsSliderView coinsForPointsSlider { get; } = null!;
}
