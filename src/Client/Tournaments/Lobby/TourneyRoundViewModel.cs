/*
 * Gives the lobby's round views typed access to the parts of a column, which are bound from the
 * view's nodes. It holds no logic: TourneyLobbyRoundViewBase and its subclass decide what is
 * shown.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>The parts of a round's column in the lobby of a tournament.</summary>
public sealed class TourneyRoundViewModel : Component
{
    [field: FromView]
    public TextField nameTxt { get; } = null!;

    [field: FromView]
    public Button buyInBtn { get; } = null!;

    /// <summary>
    /// Hidden by ResetViews and shown again by TourneyLobbyRoundView.
    /// </summary>
    [field: FromView]
    public Node tourneyOnlyContainer { get; } = null!;

    [field: FromView]
    public TextField roundInfoGames { get; } = null!;

    [field: FromView]
    public TextField roundInfoPlayers { get; } = null!;

    [field: FromView]
    public Node prizeContainer { get; } = null!;

    [field: FromView]
    public MultiImage prize { get; } = null!;

    [field: FromView]
    public TextField prizeAmount { get; } = null!;

    /// <summary>
    /// Takes the size TicketAlone when the round has no coins to win.
    /// </summary>
    [field: FromView]
    public MultiImage ticket { get; } = null!;

    [field: FromView]
    public Node ringContainer { get; } = null!;

    [field: FromView]
    public MultiImage ringImg { get; } = null!;

    [FromView]
    private readonly Node _indicatorContainer = null!;
    public Node indicatorContainer => _indicatorContainer;

    [field: FromView]
    public TextField indicatorTxt { get; } = null!;

    /// <summary>
    /// Shown in the final while a further ring can be won; otherwise trophyStepsLimitText takes its
    /// place.
    /// </summary>
    [field: FromView]
    public Node stepsContainer { get; } = null!;

    [field: FromView]
    public TextField winsToRingTxt { get; } = null!;

    [field: FromView]
    public TextField trophyStepsText { get; } = null!;

    /// <summary>
    /// Takes a fraction, not a percentage: 3 of 5 wins are 0.6.
    /// </summary>
    [field: FromView]
    public ProgressBar progressBar { get; } = null!;

    [field: FromView]
    public TextField trophyStepsLimitText { get; } = null!;

    /// <summary>The text that says why the round can't be entered.</summary>
    [field: FromView]
    public TextField hint { get; } = null!;
}
