using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>
/// Shows the rooms with other rules of backgammon, three at a time. Each room is a banner of the message service.
/// </summary>
public sealed class VariantRoomPopup : BgPopupBase
{
    private const int MAX_ROOMS_DISPLAYED_SIMULTANEOUSLY = 3;

    /// <summary>The seconds after a click on a room in which further clicks don't count.</summary>
    private const float ClickPause = 3;

    private const float ActionTimeout = 8;
    private const double TurnTime = 0.35;
    private const float Distance = 322;

    /// <summary>The scale of the rooms beside the chosen one.</summary>
    private const float Behind = 0.86f;

    /// <summary>
    /// The numbers of the banner places for rooms with other rules, in the order in which the rooms are shown.
    /// </summary>
    private static readonly int[] BANNERS_PRIORITY_ORDER = [11, 12, 13, 14, 15, 16];

    [FromView]
    private readonly Node _rooms = null!,
        _turning = null!;

    [FromView]
    private readonly Template _room = null!;

    [FromView]
    private readonly Button _btnLeft = null!,
        _btnRight = null!;

    [FromView]
    private readonly EventsSwipeArea _swipeArea = null!;

    /// <summary>The views of the rooms. The fourth belongs to the room that slides in next.</summary>
    private readonly List<VariantRoomRoom> _variantRooms = [];

    private List<VariantRoomFace> _faces = [];
    private double _clickedAt = double.MinValue;
    private int _currentIndex = 1;
    private bool _isRotating;

    public VariantRoomPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = NO_TRANSITION;
    }

    private bool canTurn => _faces.Count > MAX_ROOMS_DISPLAYED_SIMULTANEOUSLY;

    /// <summary>Whether there are any rooms with rules of their own.</summary>
    public static bool Validate() => LoadIZones().Count > 0;

    /// <summary>Opens the popup once the looks of all rooms are loaded.</summary>
    /// <param name="showImmediate">Whether the popup is shown at once; otherwise it waits for its turn.</param>
    public static IPromise OpenPopup(bool showImmediate)
    {
        if (!Validate())
        {
            Bg.ReportError("VariantRoomPopup not enough izones");
            return Promise.Resolved();
        }
        return Promise
            .All(LoadIZones().Select(VariantRoomFace.Load))
            .Then(faces =>
            {
                var popup = Bg.assets.templates.variantRoomPopup.Instantiate<VariantRoomPopup>();
                popup._faces = [.. faces];
                if (showImmediate)
                    Bg.C.popups.ShowPopup(popup, true, true);
                else
                    Bg.C.popups.AddPopUp(popup, true);
            })
            .Catch(error => Bg.ReportError($"the rooms with other rules can't be shown: {error.Message}"));
    }

    /// <summary>Brings the room on the left into the middle.</summary>
    public void RotateRight() => Rotate(-1);

    /// <summary>Brings the room on the right into the middle.</summary>
    public void RotateLeft() => Rotate(1);

    protected override void OnAdded()
    {
        base.OnAdded();
        while (_variantRooms.Count < Math.Min(_faces.Count, MAX_ROOMS_DISPLAYED_SIMULTANEOUSLY + 1))
        {
            var room = _room.Create<VariantRoomRoom>(_rooms);
            room.onClick.Add(OnRoomClick);
            _variantRooms.Add(room);
        }
        ShowRooms();
        _turning.Active = _swipeArea.Enabled = canTurn;
        listeners.Add(_btnLeft.OnClick, RotateLeft);
        listeners.Add(_btnRight.OnClick, RotateRight);
        listeners.Add(_swipeArea.onChangeLeft, RotateLeft);
        listeners.Add(_swipeArea.onChangeRight, RotateRight);
    }

    private static List<IMSInteractionZone> LoadIZones() =>
        [
            .. BANNERS_PRIORITY_ORDER
                .Select(place => Bg.C.ims.imsHandler.GetBanners($"L{place}").FirstOrDefault())
                .OfType<IMSInteractionZone>(),
        ];

    private VariantRoomFace FaceAt(int index) => _faces[(index % _faces.Count + _faces.Count) % _faces.Count];

    /// <summary>
    /// Shows up to three rooms side by side. If there are more, the chosen one stands between its neighbours.
    /// </summary>
    private void ShowRooms()
    {
        var seen = Math.Min(_faces.Count, MAX_ROOMS_DISPLAYED_SIMULTANEOUSLY);
        for (var i = 0; i < _variantRooms.Count; i++)
        {
            var room = _variantRooms[i];
            room.Node.Active = i < seen;
            if (i >= seen)
                continue;
            room.Show(canTurn ? FaceAt(_currentIndex - 1 + i) : _faces[i]);
            room.Node.Position = new SKPoint((i - (seen - 1) / 2f) * Distance, 0);
            room.Node.Alpha = 1;
            SetScale(room, canTurn && i != 1 ? Behind : 1);
        }
    }

    /// <param name="change">1 brings the next room into the middle, -1 the one before.</param>
    private void Rotate(int change)
    {
        if (_isRotating || !canTurn)
            return;
        _isRotating = true;
        var next = _variantRooms[^1];
        next.Show(FaceAt(_currentIndex + 2 * change));
        next.Node.Position = new SKPoint(2 * change * Distance, 0);
        next.Node.Alpha = 0;
        next.Node.Active = true;
        SetScale(next, Behind);
        next.Node.Tween().Fade(1, TurnTime);
        _variantRooms[1 - change].Node.Tween().Fade(0, TurnTime);
        _variantRooms[1].Node.Tween().Scale(Behind, TurnTime, Ease.InOutQuad);
        _variantRooms[1 + change].Node.Tween().Scale(1, TurnTime, Ease.InOutQuad);
        foreach (var room in _variantRooms)
            room.Node.Tween().MoveBy(new SKPoint(-change * Distance, 0), TurnTime, Ease.InOutQuad);
        Timer.Delay(
            (float)TurnTime,
            () =>
            {
                _currentIndex = (_currentIndex + change + _faces.Count) % _faces.Count;
                _isRotating = false;
                _variantRooms.ForEach(room => room.Node.Tween().Kill());
                ShowRooms();
            },
            () => IsDestroyed
        );
    }

    private void OnRoomClick(IMSInteractionZone zone)
    {
        var now = Scene.Clock.RealTime;
        if (_isRotating || now - _clickedAt < ClickPause)
            return;
        _clickedAt = now;
        Bg.C.ims.imsHandler.ExecuteActionAsync(zone, 0)
            .SetTimeout(ActionTimeout)
            .Catch(error => Bg.ReportError($"{zone} leads nowhere: {error.Message}"))
            .Done();
    }

    private static void SetScale(VariantRoomRoom room, float scale) => room.Node.Scale = new SKPoint(scale, scale);
}
