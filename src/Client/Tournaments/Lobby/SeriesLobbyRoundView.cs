namespace Kestrune.Client.Tournaments;

/// <summary>
/// A round in the lobby of a series: the points that win it, the highest value of the cube, and an explanation of the scoring.
/// </summary>
public class SeriesLobbyRoundView : TourneyLobbyRoundViewBase
{
    private const float ExplanationTime = 5;

    [FromView]
    private readonly Node _seriesOnlyContainer = null!,
        _infoToolTip = null!;

    [FromView]
    private readonly TextField _roundInfo = null!,
        _matchToText = null!,
        _doubleText = null!;

    [FromView]
    private readonly Button _roundInfoBtn = null!;

    private bool _isBuyInDue;

    /// <summary>
    /// How often the explanation was opened. The timer that closes it does nothing if the count has changed since.
    /// </summary>
    private int _openings;

    private TooltipView _tooltipViewModel => field ??= Node.Find<TooltipView>(includeInactive: true)!;

    private bool IsFirstVisit => !Bg.C.tournament.serieInfoTooltipShown && round.roundIndex == 0;

    public static SeriesLobbyRoundView Create(TournamentRoundModel round, Node parent)
    {
        var view = Bg.assets.templates.seriesLobbyRound.Instantiate<SeriesLobbyRoundView>(parent);
        view.SetModel(round);
        return view;
    }

    public void OnInfoClick()
    {
        if (_infoToolTip.Active)
        {
            CloseToolTip();
            return;
        }
        _infoToolTip.Active = true;
        var opening = ++_openings;
        Timer.Delay(ExplanationTime, CloseToolTip, () => !isDisplayed || opening != _openings);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _roundInfo.SetTextMapping("series round info");
        _matchToText.text = $"{round.matchTo}";
        _doubleText.text = $"{round.maxDouble}";
        _seriesOnlyContainer.Active = true;
        _tooltipViewModel.Show(round);
        _infoToolTip.Active = false;
        if (IsFirstVisit)
        {
            OnInfoClick();
            Bg.C.tournament.SetInfoTooltipFlag();
        }
        listeners.Add(_roundInfoBtn.OnClick, OnInfoClick);
    }

    /// <summary>
    /// Explains what the price of the round is for. On the first visit, this waits until the explanation of the rules has closed.
    /// </summary>
    protected override void ExplainBuyIn()
    {
        _isBuyInDue = IsFirstVisit;
        if (!_isBuyInDue)
            base.ExplainBuyIn();
    }

    private void CloseToolTip()
    {
        _infoToolTip.Active = false;
        if (_isBuyInDue)
            base.ExplainBuyIn();
        _isBuyInDue = false;
    }

    /// <summary>Explains how a match is scored.</summary>
    public sealed class TooltipView : Component
    {
        [FromView]
        private readonly TextField _infoTitle1 = null!,
            _infoTitle2 = null!,
            _infoWinTitle1 = null!,
            _infoWinPoints1 = null!,
            _infoWinTitle2 = null!,
            _infoWinPoints2 = null!,
            _infoWinTitle3 = null!,
            _infoWinPoints3 = null!,
            _maxDoubleTitle = null!,
            _maxDoubleValue = null!;

        [FromView]
        private readonly Node _maxDoubleContainer = null!;

        public void Show(TournamentRoundModel round)
        {
            var what = round.finalRound ? "serie" : "match";
            _infoTitle1.SetTextMapping("series info header first player txt");
            if (round.matchTo == 1)
                _infoTitle2.SetTextMapping($"series info header win for {what}");
            else
                _infoTitle2.SetTextMapping($"series info header wins for {what}", round.matchTo);
            _infoWinTitle1.SetTextMapping("series info regular win txt");
            _infoWinPoints1.SetTextMapping("series info regular win points");
            _infoWinTitle2.SetTextMapping("series info gammon win txt");
            _infoWinPoints2.SetTextMapping("series info gammon win points");
            _infoWinTitle3.SetTextMapping("series info backgammon win txt");
            _infoWinPoints3.SetTextMapping("series info backgammon win points");
            _maxDoubleContainer.Active = round.maxDouble > 1;
            _maxDoubleTitle.SetTextMapping("series info max double");
            _maxDoubleValue.text = $"{round.maxDouble}";
        }
    }
}
