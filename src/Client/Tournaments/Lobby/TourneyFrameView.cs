using Kestrune.Client.Lobby.Art;

namespace Kestrune.Client.Tournaments;

/// <summary>
/// The frame of a tournament's screens outside its games: the picture of its city, its name, and mostly a button to leave.
/// </summary>
public class TourneyFrameView : BgViewBehaviour
{
    [FromView]
    private readonly Panel _bg = null!,
        _cityBg = null!;

    [FromView]
    private readonly Button _closeBtn = null!;

    [FromView("frameTitle")]
    private readonly TextField _title = null!;

    /// <summary>The index of the city's picture by night, which is dark enough to write over.</summary>
    private const int Outlook = 2;

    private TournamentModel _model = null!;

    public Button closeBtn => _closeBtn;

    public void SetModel(TournamentModel tournament)
    {
        _model = tournament;
        if (isAddedToHierarchy)
            Show();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (_model != null)
            Show();
    }

    private void Show()
    {
        _title.text = TournamentName.Local(_model.name);
        var city = Bg.M.lobby.GetCurrentTable()?.touramentImageName;
        var look = RoomLook.Find(city);
        _cityBg.Node.Active = look != null;
        if (look == null)
        {
            Bg.ReportError($"no sprite city bg was found:cityBG_{city}");
            return;
        }
        _bg.Painter = new RoomPainter { Hue = look.Hue };
        _cityBg.Painter = new CityPainter(look.City, Outlook, Bg.assets.content.Pictures) { Radius = 0 };
    }
}
