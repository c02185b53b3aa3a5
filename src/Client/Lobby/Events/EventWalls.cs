namespace Kestrune.Client.Lobby;

/// <summary>
/// The events on the walls to both sides of the tables, in the order of the levels that open them. Up to two that open next
/// already have their place, in less light. Events for which the walls have no room stand on the event tray only.
/// </summary>
public sealed class EventWalls : BgViewBehaviour
{
    private const int PlacesWithoutTeacher = 5;
    private const int PlacesAboveTeacher = 3;

    /// <summary>
    /// The number of events on the right wall; its other places belong to the slot machines and the event tray.
    /// </summary>
    private const int PlacesOnRight = 3;

    private const float Distance = 88;
    private const int Ahead = 2;

    [FromView]
    private readonly Node _left = null!,
        _right = null!,
        _others = null!,
        _events = null!;

    [FromView]
    private readonly MetaSchoolingButton _tutorial = null!;

    [FromView]
    private readonly SlotsPlace _slots = null!;

    [FromView]
    private readonly AllEventsPlace _allEvents = null!;

    private List<(IFeatureButton Button, Node Node)> _buttons = [];
    private bool _isArranging;

    /// <summary>Whether the right wall is shown. As long as nothing on it has opened, the next room can be seen there.</summary>
    public bool hasRightWall { get; private set; }

    /// <summary>Raised when the right wall has been shown or hidden.</summary>
    public Signal onChange { get; } = new();

    /// <summary>The badges of the events where something waits for the player, in the order of the events.</summary>
    public IEnumerable<ButtonIndicator> badges =>
        _buttons.Select(button => button.Node.Find<ButtonIndicator>()).OfType<ButtonIndicator>();

    /// <summary>The number of events on the left wall, which has less room while the teacher of the tutorial stands there.</summary>
    private int PlacesOnLeft => _tutorial.isShown ? PlacesAboveTeacher : PlacesWithoutTeacher;

    /// <summary>The name of the event that has this badge; null when none has it.</summary>
    public string? FindName(ButtonIndicator? badge) =>
        badge == null ? null : _buttons.Find(place => place.Node.Find<ButtonIndicator>() == badge).Node?.Name;

    /// <summary>
    /// Updates the event tray's place on the wall, which stands for all events that have no place of their own there.
    /// </summary>
    public void ShowOthers(ButtonIndicator? calling) =>
        _allEvents.Show([.. _buttons.Skip(PlacesOnLeft + PlacesOnRight)], calling);

    /// <summary>The buttons of all events, sorted by the levels that open them.</summary>
    internal static List<(IFeatureButton Button, Node Node)> Sort(Node events) =>
        [
            .. events
                .Children.Select(node => (Button: node.Get<IFeatureButton>()!, Node: node))
                .Where(place => place.Button != null)
                .OrderBy(place => place.Button.minLevel),
        ];

    /// <summary>Writes on the place of a closed event at which level it opens, or that it opens soon.</summary>
    internal static void ShowClosed(IFeatureButton button, bool isNext)
    {
        if (Bg.M.player.level < button.minLevel)
            button.place.ShowLocked(button.minLevel, isNext ? Daylight.Next : Daylight.Later);
        else
            button.place.ShowSoon();
    }

    protected override void Init()
    {
        base.Init();
        _buttons = Sort(_events);
        foreach (var (button, _) in _buttons)
            button.onOpenChanged.Add(ArrangeSoon);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add<int>(Bg.M.player, nameof(PlayerModel.onLevelUpdate), _ => Arrange());
        listeners.Add(_tutorial.onShownChanged, ArrangeSoon);
        Arrange();
    }

    /// <summary>Arranges the events at the end of the frame, since many open at once when the player comes in.</summary>
    private void ArrangeSoon()
    {
        if (_isArranging)
            return;
        _isArranging = true;
        FrameHooks.OnEndOfFrame(() =>
        {
            _isArranging = false;
            if (!IsDestroyed)
                Arrange();
        });
    }

    private void Arrange()
    {
        var level = Bg.M.player.level;
        _buttons = [.. _buttons.OrderBy(place => place.Button.minLevel)];
        var next = _buttons.Where(place => level < place.Button.minLevel).Take(Ahead).ToList();
        var hadRightWall = hasRightWall;
        hasRightWall = _buttons.Skip(PlacesOnLeft).Any(place => level >= place.Button.minLevel);
        for (var i = 0; i < _buttons.Count; i++)
        {
            var (button, node) = _buttons[i];
            var isKnown = level >= button.minLevel || next.Contains(_buttons[i]);
            Put(node, i);
            button.place.Node.Active = isKnown && (i < PlacesOnLeft || hasRightWall);
            if (!button.isOpen)
                ShowClosed(button, isNext: true);
        }
        _slots.Node.Active = _allEvents.Node.Active = hasRightWall;
        if (hadRightWall != hasRightWall)
            onChange.Raise();
    }

    private void Put(Node event_, int place)
    {
        var placeOnRight = place - PlacesOnLeft;
        var (wall, row) = placeOnRight switch
        {
            < 0 => (_left, place),
            < PlacesOnRight => (_right, placeOnRight + 1),
            _ => (_others, 0),
        };
        if (event_.Parent != wall)
            event_.MoveTo(wall);
        event_.At(0, row * Distance, event_.Width, event_.Height);
    }
}
