namespace Kestrune.Client.Tournaments;

/// <summary>What the end of a tournament's round consists of.</summary>
public sealed class TournamentSummaryViewModel : Component
{
    [FromView]
    private readonly TextField _mainTitle = null!,
        _xpTxt = null!,
        _coinsTxt = null!;

    [FromView]
    private readonly Node _rewardsContainer = null!,
        _xpContainer = null!,
        _coinsContainer = null!,
        _buttonsContainer = null!;

    [FromView]
    private readonly Button _actionButton = null!;

    [FromView(Optional = true)]
    private readonly MultiImage? _prizeImg = null;

    [FromView(Optional = true)]
    private readonly TextField? _rewardsTxt = null;

    [FromView(Optional = true)]
    private readonly Node? _plus = null,
        _shareBtn = null;

    public TextField mainTitle => _mainTitle;

    public TextField? rewardsTxt => _rewardsTxt;

    public Node rewardsContainer => _rewardsContainer;

    public TextField xpTxt => _xpTxt;

    public Node xpContainer => _xpContainer;

    public TextField coinsTxt => _coinsTxt;

    public Node coinsContainer => _coinsContainer;

    /// <summary>Stands between two prizes.</summary>
    public Node? plus => _plus;

    public MultiImage? prizeImg => _prizeImg;

    /// <summary>Leads into the next round, or into the first one again.</summary>
    public Button actionButton => _actionButton;

    public Node buttonsContainer => _buttonsContainer;

    /// <summary>Only wins have it.</summary>
    public Node? shareBtn => _shareBtn;
}
