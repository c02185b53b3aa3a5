namespace Kestrune.Client.Tournaments;

/// <summary>The parts of the popups for the end of a tournament or a round.</summary>
public sealed class TournamentSummaryViewModel : Component
{
    [field: FromView]
    public TextField mainTitle { get; } = null!;

    [field: FromView]
    public Node rewardsContainer { get; } = null!;

    [field: FromView]
    public TextField xpTxt { get; } = null!;

    [field: FromView]
    public Node xpContainer { get; } = null!;

    [field: FromView]
    public TextField coinsTxt { get; } = null!;

    [field: FromView]
    public Node coinsContainer { get; } = null!;

    /// <summary>The medal for the second place.</summary>
    [field: FromView(Optional = true)]
    public Node? prizeImg { get; }

    /// <summary>The button that leads into the next round, or into the first one again.</summary>
    [field: FromView]
    public Button actionButton { get; } = null!;

    [field: FromView]
    public Node buttonsContainer { get; } = null!;

    /// <summary>The button that shares a win; missing after a loss.</summary>
    [field: FromView(Optional = true)]
    public Node? shareBtn { get; }
}
