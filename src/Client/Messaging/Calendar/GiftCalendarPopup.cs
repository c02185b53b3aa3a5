using System.Collections;

namespace Kestrune.Client.Messaging;

/// <summary>
/// Shows a calendar with a message for each day. The player can take the gift of each day once, up to the present day.
/// </summary>
public sealed class GiftCalendarPopup : BgPopupBase, IGoodsCollection
{
    private const int minDays = 7;
    private const int maxDays = 30;

    /// <summary>The number of the banner place for the first day, "L51". The other days have the next numbers.</summary>
    private const int startingIndex = 51;

    private const int ShortCalendar = 14;
    private const int ShortRows = 2;
    private const int LongRows = 3;

    /// <summary>The largest scale of the days in a short calendar.</summary>
    private const float ShortScale = 1.35f;

    /// <summary>The server's picture, which covers the game's own background once it is loaded.</summary>
    [FromView]
    private readonly RuntimeImage _BG = null!;

    [FromView]
    private readonly Node _days = null!;

    [FromView]
    private readonly Template _day = null!;

    private GiftCalendarItemView? _lastClicked;
    private bool _isInteractable = true;

    public GiftCalendarPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <summary>The present day of the calendar, counted from 1.</summary>
    public static int currentDay
    {
        get
        {
            var (start, length) = (Bg.M.lobby.GiftsCalendarStartDate, Bg.M.lobby.GiftsCalendarDayLengthInSeconds);
            return length == 0 ? 1 : (int)((Now.Seconds - start) / length) + 1;
        }
    }

    /// <summary>Shows the calendar now, or when its turn comes. Rejected when it has too few days, or a picture is missing.</summary>
    public static async IPromise OpenPopup(bool showImmediate)
    {
        var zones = LoadIZones();
        if (zones.Count < minDays)
            throw new RejectedException("not enough izones");
        var pictures = await Promise.All(zones.Select(zone => zone.LoadIMSSprite()));
        var popup = Bg.assets.templates.imsAdventPopup.Instantiate<GiftCalendarPopup>();
        popup.Initialize([.. pictures], zones);
        Bg.C.popups.DisplayPopup(popup, showImmediate ? PopupDisplayMode.ShowAndRemove : PopupDisplayMode.AddLast);
    }

    /// <summary>The messages of the days, from the first one up to the last before a gap.</summary>
    public static List<IMSInteractionZone> LoadIZones()
    {
        var zones = new List<IMSInteractionZone>();
        while (zones.Count < maxDays)
        {
            var location = $"L{startingIndex + zones.Count}";
            if (Bg.C.ims.GetIZoneByLocation(location) is not { } zone)
                break;
            // A second message of a day is for players who have had the first one.
            if (GiftCalendarItemView.IsCollectedOn(zones.Count + 1))
                zone = Bg.C.ims.GetIZoneByLocation(location, getLast: true)!;
            zones.Add(zone);
        }
        return zones;
    }

    /// <summary>Adds claimed goods to the player's balances. If a day was clicked, the goods fly from there.</summary>
    public void CollectGoods(QuillmarGoodsList goods)
    {
        if (_lastClicked is { } day)
            Run(Collect(day, goods));
        else
            Bg.C.goods.UpdateGoods(goods);
    }

    /// <summary>Opens the clicked day. Further clicks are ignored until its gift is collected, or has failed to come.</summary>
    public void OnItemClicked(GiftCalendarItemView item, IMSInteractionZone iZone)
    {
        if (!_isInteractable)
            return;
        _isInteractable = false;
        _lastClicked = item;
        Bg.C.ims.imsHandler.ExecuteActionAsync(iZone, 0)
            .Done(() =>
            {
                if (!item.isCollecting)
                    Release();
            });
    }

    private void Initialize(List<Sprite> assets, List<IMSInteractionZone> iZones)
    {
        // The background lies behind the title, too.
        _BG.Node.Index = 0;
        _BG.LoadGiftCalendarImage().Then(_ => _BG.Node.Alpha = 1).DoneQuietly();
        var grid = _days.Get<GridLayout>()!;
        var isShort = iZones.Count <= ShortCalendar;
        var rows = isShort ? ShortRows : LongRows;
        grid.Columns = (iZones.Count + rows - 1) / rows;
        var scale = Math.Min(
            isShort ? ShortScale : 1,
            _days.Width / (grid.Columns * (grid.Cell.Width + grid.Gap.Width))
        );
        _days.Scale = new(scale, scale);
        for (var i = 0; i < iZones.Count; i++)
            _day.Create<GiftCalendarItemView>(_days).Init(iZones[i], assets[i], i + 1, this);
    }

    private IEnumerator Collect(GiftCalendarItemView day, QuillmarGoodsList goods)
    {
        yield return day.CollectGoods(goods);
        Release();
    }

    private void Release() => (_isInteractable, _lastClicked) = (true, null);
}
