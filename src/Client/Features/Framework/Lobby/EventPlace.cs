using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// An event's place in the lobby: an object on a board with the event's name. Beside the object stands a text, such as the time
/// that is left, a booster's factor, or the level that opens the event.
/// </summary>
public sealed class EventPlace : Component
{
    private const int Hour = 3600;

    private static readonly SKColor LastHour = Css.Color("#ff9a80");

    [FromView]
    private readonly Awakening _thing = null!;

    [FromView]
    private readonly Node _board = null!,
        _boost = null!;

    [FromView]
    private readonly Label _title = null!,
        _largeTime = null!,
        _smallTime = null!,
        _boostFactor = null!,
        _boostTime = null!;

    [FromView]
    private readonly Node _indicator = null!,
        _hint = null!;

    private bool _isOnTray;
    private bool _wasLocked;

    /// <summary>Writes the event's name on the board.</summary>
    public void Sign(string key) => _title.Node.Get<LocalText>()!.Key = key;

    /// <summary>
    /// Lays the event out for the event tray, which has more room for the object, and one board for a whole row.
    /// </summary>
    public void LayOnTray()
    {
        _isOnTray = true;
        Node.At(0, 0, 152, 160);
        _board.Active = _smallTime.Node.Active = false;
        _thing.Node.At(28, 15, 96, 88);
        Lay(_title, 112, 22, 19);
        Lay(_largeTime, 132, 20, 17);
        _largeTime.Align = TextAlign.Center;
        _largeTime.TextStyle = Bg.assets.content.Value<TextStyle>("on-wood-quiet");
        _indicator.At(100, 8, 34, 34);
    }

    /// <summary>Shows how much time is left, or nothing for 0 seconds.</summary>
    public void ShowTime(int seconds)
    {
        var (large, small) = DateUtils.TwoUnits(seconds);
        Write(seconds > 0 ? large : "", small, seconds < Hour ? LastHour : null);
    }

    /// <summary>Shows any other text beside the event's object: a large one, and a small one below.</summary>
    public void ShowWords(string large, string small = "") => Write(large, small);

    /// <summary>Shows a booster: how many times as much games bring, and for how long.</summary>
    public void ShowBoost(float factor, int seconds)
    {
        var time = DateUtils.TwoUnits(seconds).Large;
        var times = FormattableString.Invariant($"x{factor}");
        if (_isOnTray)
        {
            Write($"{times} {time}", "", Css.Color("#ffcf57"));
            return;
        }
        Write("", "");
        _boost.Active = true;
        (_boostFactor.Text, _boostTime.Text) = (times, time);
    }

    /// <summary>Shows the level that opens the event.</summary>
    public void ShowLocked(int level, Daylight light)
    {
        Write(string.Format(Bg.M.text.GetText("place opens at"), level), "");
        Light(light);
        _wasLocked = true;
    }

    /// <summary>Shows that the event will come, without a date.</summary>
    public void ShowSoon()
    {
        Write(Bg.M.text.GetText("place soon"), "");
        Light(Daylight.Next);
    }

    public void ShowOpen() => Light(Daylight.Full);

    /// <summary>Tells a player who clicks on the event why it is closed.</summary>
    /// <param name="minLevel">The level that opens the event.</param>
    /// <param name="secondsToNext">The seconds until the event opens again; 0 when that isn't known.</param>
    /// <param name="next">The key of the text that tells when the event opens again.</param>
    public void Explain(int minLevel, int secondsToNext = 0, string next = "event returns")
    {
        var (key, value) =
            Bg.M.player.level < minLevel ? ("table unlocks at level", $"{minLevel}")
            // A clock would stand still in the bubble.
            : secondsToNext > Hour ? (next, DateUtils.TimeLeft(secondsToNext))
            : secondsToNext > 0 ? (next, $"{(secondsToNext + 59) / 60} {DateUtils.Unit("min")}")
            : ("shelf opens soon", "");
        var config = new ToolTipBase.TooltipConfig { timeToShow = 5, isClickClose = true };
        Bg.C.tooltipBase.ShowTooltip("", string.Format(Bg.M.text.GetText(key), value), _hint, config);
    }

    private void Light(Daylight light)
    {
        _thing.Show(light, isNews: _wasLocked && light == Daylight.Full);
        _wasLocked = false;
        _title.FontColor = _thing.NameColor;
    }

    private void Write(string large, string small, SKColor? color = null)
    {
        _boost.Active = false;
        var isAlone = small == "";
        if (_isOnTray)
            (large, isAlone) = (isAlone ? large : $"{large} {small}", true);
        else
            _largeTime.Node.Position = new SKPoint(_largeTime.Node.Position.X, isAlone ? 35 : 27);
        _largeTime.FontColor = color;
        _largeTime.FontSize =
            _isOnTray ? 17
            : isAlone ? 20
            : 22;
        (_largeTime.Text, _smallTime.Text) = (large, small);
    }

    private static void Lay(Label label, float top, float height, float size)
    {
        label.Node.At(2, top, 148, height);
        label.FontSize = size;
    }
}
