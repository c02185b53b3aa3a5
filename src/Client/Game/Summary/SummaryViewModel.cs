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

    /// <summary>The sum with its coin.</summary>
    [field: FromView(nameof(prize))]
    public Node prize { get; } = null!;

    /// <summary>The coins that changed hands.</summary>
    [field: FromView(nameof(txtWinPrice))]
    public TextField txtWinPrice { get; } = null!;

    [field: FromView(nameof(factors))]
    public SummaryFactors factors { get; } = null!;

    [field: FromView(nameof(txtXpAmount))]
    public TextField txtXpAmount { get; } = null!;

    /// <summary>Why the game brought no experience.</summary>
    [field: FromView(nameof(tooShort))]
    public Node tooShort { get; } = null!;

    /// <summary>The picture over a lost game; a won one has words instead.</summary>
    [field: FromView(nameof(imgTitle), Optional = true)]
    public MultiImage? imgTitle { get; }

    [field: FromView(nameof(newGameBtn))]
    public Button newGameBtn { get; } = null!;

    [field: FromView(nameof(rematchBtn))]
    public Button rematchBtn { get; } = null!;

    /// <summary>Where the coins set out.</summary>
    [field: FromView(nameof(coinIcon))]
    public Node coinIcon { get; } = null!;

    [field: FromView(nameof(xpIcon))]
    public Node xpIcon { get; } = null!;

    [field: FromView(nameof(gameHeaderView))]
    public GameHeaderView gameHeaderView { get; } = null!;

    /// <summary>The older piggy bank, where the configuration has it.</summary>
    [field: FromView(nameof(savedPiggy))]
    public HeaderPiggyView savedPiggy { get; } = null!;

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
