namespace Kestrune.Client.Tournaments;

/// <summary>What a round's column consists of.</summary>
public sealed class TourneyRoundViewModel : Component
{
    [FromView]
    private readonly TextField _nameTxt = null!,
        _roundInfoGames = null!,
        _roundInfoPlayers = null!,
        _prizeAmount = null!,
        _indicatorTxt = null!,
        _winsToRingTxt = null!,
        _trophyStepsText = null!,
        _trophyStepsLimitText = null!,
        _hint = null!;

    [FromView]
    private readonly Button _buyInBtn = null!;

    [FromView]
    private readonly Node _tourneyOnlyContainer = null!,
        _prizeContainer = null!,
        _ringContainer = null!,
        _indicatorContainer = null!,
        _stepsContainer = null!;

    [FromView]
    private readonly MultiImage _prize = null!,
        _ticket = null!,
        _ringImg = null!;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    public TextField nameTxt => _nameTxt;

    public Button buyInBtn => _buyInBtn;

    public Node tourneyOnlyContainer => _tourneyOnlyContainer;

    public TextField roundInfoGames => _roundInfoGames;

    public TextField roundInfoPlayers => _roundInfoPlayers;

    public Node prizeContainer => _prizeContainer;

    public MultiImage prize => _prize;

    public TextField prizeAmount => _prizeAmount;

    public MultiImage ticket => _ticket;

    public Node ringContainer => _ringContainer;

    public MultiImage ringImg => _ringImg;

    public Node indicatorContainer => _indicatorContainer;

    public TextField indicatorTxt => _indicatorTxt;

    public Node stepsContainer => _stepsContainer;

    public TextField winsToRingTxt => _winsToRingTxt;

    public TextField trophyStepsText => _trophyStepsText;

    public ProgressBar progressBar => _progressBar;

    public TextField trophyStepsLimitText => _trophyStepsLimitText;

    /// <summary>Says why the round can't be entered.</summary>
    public TextField hint => _hint;
}
