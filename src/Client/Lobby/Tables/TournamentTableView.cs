using Kestrune.Client.Lobby.Art;

namespace Kestrune.Client.Lobby;

/// <summary>The view of a tournament in the list of tournaments: its city, ring, name and prize.</summary>
public class TournamentTableView : BaseTableView
{
    private const float Dusk = 0.62f;

    [FromView]
    private readonly MultiImage _tournamentRingImage = null!;

    [FromView]
    private readonly Panel _city = null!;

    [FromView]
    private readonly Node _dusk = null!,
        _ring = null!,
        _facts = null!;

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

    /// <summary>Marks the tournament as the most expensive one that the player can enter now.</summary>
    public void Recommend() =>
        playButton.Node.Get<Panel>()!.Painter = Bg.assets.content.Value<Painter>("cup-card-best");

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
        // Neighbours in the list show their cities at different hours.
        if (RoomLook.Find(tableModel.touramentImageName) is { } look)
            _city.Painter = new CityPainter(look.City, tableIndex % 2, Bg.assets.content.Pictures) { Radius = 14 };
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

    /// <summary>Always true, since the player pays for a tournament only later, in the tournament's own lobby.</summary>
    protected override bool HasSufficientFundsToEnter() => true;

    private void Darken(bool isDark)
    {
        (_dusk.Active, _ring.Active) = (isDark, !isDark);
        _facts.Alpha = isDark ? Dusk : 1;
    }
}
