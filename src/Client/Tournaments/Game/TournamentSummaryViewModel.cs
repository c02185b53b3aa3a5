namespace Kestrune.Client.Tournaments;

/// <summary>What the end of a tournament's round consists of.</summary>
public sealed class TournamentSummaryViewModel : Component
{
    [FromView]
    private readonly TextField _mainTitle = null!,
        _rewardsTxt = null!,
        _xpTxt = null!,
        _coinsTxt = null!;

    [FromView]
    private readonly Node _rewardsContainer = null!,
        _xpContainer = null!,
        _coinsContainer = null!,
        _plus = null!,
        _buttonsContainer = null!;

    [FromView]
    private readonly MultiImage _prizeImg = null!;

    [FromView]
    private readonly Button _actionButton = null!;

    [FromView(Optional = true)]
    private readonly Toggle? _shareButton = null;

    [FromView(Optional = true)]
    private readonly TextField? _shareTxt = null;

    [FromView(Optional = true)]
    private readonly Node? _shareContainer = null;

    public TextField mainTitle => _mainTitle;

    public TextField rewardsTxt => _rewardsTxt;

    public Node rewardsContainer => _rewardsContainer;

    public TextField xpTxt => _xpTxt;

    public Node xpContainer => _xpContainer;

    public TextField coinsTxt => _coinsTxt;

    public Node coinsContainer => _coinsContainer;

    /// <summary>Stands between two prizes.</summary>
    public Node plus => _plus;

    public MultiImage prizeImg => _prizeImg;

    /// <summary>Leads into the next round, or into the first one again.</summary>
    public Button actionButton => _actionButton;

    public Node buttonsContainer => _buttonsContainer;

    public Toggle? shareButton => _shareButton;

    public TextField? shareTxt => _shareTxt;

    public Node? shareContainer => _shareContainer;
}
