namespace Kestrune.Client.Lobby;

/// <summary>A tournament that can be entered: the ring to be won, its name and how many play.</summary>
public class TournamentTableView : BaseTableView
{
    private const string ComingSoonRing = "0";

    [FromView]
    private readonly MultiImage _tournamentRingImage = null!;

    [FromView]
    private readonly TextField _tournamentNameText = null!;

    [FromView]
    private readonly TextField _prizeText = null!;

    [FromView]
    private readonly Node _tournamentsRegular = null!;

    [FromView]
    private readonly Node _tournamentsSeries = null!;

    [FromView]
    private readonly Button _infoButton = null!;

    public bool isRegularTourney => tableModel.tournamentType == TournamentType.Regular;

    protected override void RegisterListeners()
    {
        base.RegisterListeners();
        listeners.Add(
            _infoButton.OnClick,
            () => Bg.C.popups.DisplayPopup(InfoTournamentPopup.Create(tableModel), PopupDisplayMode.ShowAndKeep)
        );
    }

    protected override bool UpdateView()
    {
        var isOpen = base.UpdateView();
        _infoButton.Node.Active = !tableModel.IsComingSoon();
        if (tableModel.IsComingSoon())
            return isOpen;
        _tournamentRingImage.SetSprite($"{tableModel.trophyId}");
        _tournamentsRegular.Active = isRegularTourney;
        _tournamentsSeries.Active = !isRegularTourney;
        var players = (isRegularTourney ? _tournamentsRegular : _tournamentsSeries).Find<TextField>();
        players!.text = $"{tableModel.numOfPlayers}";
        _prizeText.text = Currency.Short(tableModel.winnerPrize);
        _tournamentNameText.text = TournamentName.Local(tableModel.touramentName);
        return isOpen;
    }

    protected override void ResetToNoLockState()
    {
        base.ResetToNoLockState();
        Darken(false);
    }

    protected override void ActivateLevelLock()
    {
        base.ActivateLevelLock();
        Darken(true);
    }

    protected override void ActivateIsComingSoon()
    {
        base.ActivateIsComingSoon();
        _tournamentRingImage.SetSprite(ComingSoonRing);
    }

    /// <summary>The tournament decides itself what it takes to enter.</summary>
    protected override bool HasSufficientFundsToEnter() => true;

    private void Darken(bool isDark) => _tournamentRingImage.Node.Alpha = isDark ? 0.5f : 1;
}
