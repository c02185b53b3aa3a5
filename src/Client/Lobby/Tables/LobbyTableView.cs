using Kestrune.Client.Game.Art;
using Kestrune.Client.Lobby.Art;
using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>The lobby's view of a table that is no tournament: a card with a picture of the room's city.</summary>
public class LobbyTableView : BaseTableView
{
    private const int DEFAULT_DOUBLE_VALUE = 2;

    /// <summary>The scale of the recommended table, which is 332 units wide instead of 300.</summary>
    private const float RecommendedScale = 332 / 300f;
    private const float RecommendedHeight = 370 / RecommendedScale;
    private const float Height = 330;

    /// <summary>The greatest width of the sign that names the table's variant.</summary>
    private const float MostOfLogo = 112;

    /// <summary>The space on each side of the variant's name in its sign.</summary>
    private const float LogoMargin = 18;

    [FromView]
    private readonly Panel _tableBg = null!;

    [FromView]
    private readonly Node _comingSoonDarken = null!;

    /// <summary>The sign that names the table's variant; hidden where the usual rules hold.</summary>
    [FromView]
    private readonly Node _tableLogo = null!;

    [FromView]
    private readonly TextField _variantTxt = null!;

    [FromView]
    private readonly Node _cashInfoContainer = null!;

    /// <summary>The button that shows the table's rules.</summary>
    [FromView]
    private readonly Button _infoButton = null!;

    [FromView]
    private readonly TextField _turnTimeText = null!;

    [FromView]
    private readonly Panel _maxDoubleImage = null!;

    [FromView]
    private readonly TableBadgeGroupView _badges = null!;

    private Painter _playLook = null!;

    /// <summary>
    /// Whether this table suits the player best of all in its room. It is then larger, and has a more striking button.
    /// </summary>
    private bool IsRecommended => Room?.GetRecommendedTable() == tableModel;

    private RoomModel? Room => GetRoom(tableModel.roomIndex);

    /// <summary>The lobby's room with this number, from 1 on; null when there is none.</summary>
    public static RoomModel? GetRoom(int roomIndex) => Bg.M.lobby.rooms.ElementAtOrDefault(roomIndex - 1);

    /// <summary>
    /// Whether a table's turn time and cube can be shown; false while a feature shows something in their place.
    /// </summary>
    internal static bool HasRoomForRules(Node table) =>
        !table.FindAll<ICashInfoOccupier>().Exists(occupier => occupier.isCurrentlyOccupyingCashInfoSpace);

    internal static void ShowRules(TableModel table, TextField turnTime, Panel maxDouble)
    {
        turnTime.SetTextMapping("table turn time", table.turnTime);
        maxDouble.Painter = new CubePainter(Math.Max(DEFAULT_DOUBLE_VALUE, table.maxDoubleValue));
    }

    /// <summary>Moves the badges to the table's present place.</summary>
    public void PlaceBadges() => _badges.Follow(Node);

    /// <summary>
    /// The action that paints the table's card before the card is first seen. It can run on another thread.
    /// </summary>
    public Action GetPreparation()
    {
        // The cache finds the card only by a scale that is rounded like this.
        var scale = MathF.Round(Scene.PixelsPerUnit * Node.WorldScale * 65536) / 65536;
        var (card, size) = (_tableBg.Painter!, _tableBg.Node.Size);
        return () => PaintCache.Shared.Get(card, size, scale);
    }

    protected override void Init()
    {
        base.Init();
        _playLook = playButton.Node.Get<Panel>()!.Painter!;
    }

    protected override void InjectModel()
    {
        base.InjectModel();
        Guard(nameof(InjectModel), () => _badges.Init(tableModel, roomView));
    }

    protected override void RegisterListeners()
    {
        base.RegisterListeners();
        listeners.Add(_infoButton.OnClick, () => Bg.C.popups.ShowPopup(InfoCashPopup.Create(tableModel), true, true));
        listeners.Add<long>(Bg.M.player, nameof(PlayerModel.onBalanceUpdate), _ => ShowRecommendation());
        listeners.Add(Bg.M.voucherGroup, nameof(VoucherGroupModel.onVouchersChange), ShowRecommendation);
        // Another table may suit the player best when a neighbour opens or closes.
        foreach (var neighbour in Room?.tables ?? [])
            listeners.Add(neighbour, nameof(TableModel.onLockModeChanged), ShowRecommendation);
        foreach (var occupier in Node.FindAll<ICashInfoOccupier>(includeInactive: true))
            listeners.Add(occupier.onOccupationStateChange, UpdateCashInfo);
    }

    protected override bool UpdateView()
    {
        var isOpen = false;
        Guard(
            nameof(UpdateView),
            () =>
            {
                isOpen = base.UpdateView();
                _infoButton.Node.Active = !tableModel.IsComingSoon();
                ShowVariant();
                ShowRecommendation();
                UpdateCashInfo();
                _badges.UpdateView();
            }
        );
        return isOpen;
    }

    protected override void ActivateIsComingSoon()
    {
        base.ActivateIsComingSoon();
        Guard(nameof(ActivateIsComingSoon), () => _comingSoonDarken.Active = IsFarFromPlayable());
    }

    protected override void ResetToNoLockState()
    {
        base.ResetToNoLockState();
        _comingSoonDarken.Active = false;
    }

    /// <summary>Whether this announced table is darkened, since the player is still far from playing there.</summary>
    private bool IsFarFromPlayable()
    {
        var tables = Room?.tables ?? [];
        var place = tables.IndexOf(tableModel);
        if (place < 1)
            return true;
        var previous = tables[place - 1];
        if (!previous.IsComingSoon())
            return !previous.unLocked;
        return place == 1 || tables[0].IsComingSoon() || !tables[0].unLocked;
    }

    private void ShowVariant()
    {
        var name = string.IsNullOrEmpty(tableModel.variant)
            ? ""
            : Bg.M.text.GetText($"table variant {tableModel.variant}");
        _tableLogo.Active = name != "";
        _variantTxt.text = name;
        var width = _variantTxt.GetRichText()!.Measure(float.PositiveInfinity).Width;
        _tableLogo.Width = Math.Min(MostOfLogo, width + 2 * LogoMargin);
    }

    private void ShowRecommendation()
    {
        var isRecommended = IsRecommended;
        var scale = isRecommended ? RecommendedScale : 1;
        Node.Scale = new SKPoint(scale, scale);
        Node.Height = isRecommended ? RecommendedHeight : Height;
        mainContainer.Offset = new SKPoint(0, isRecommended ? 4 : 0);
        playButton.Node.At(isRecommended ? 36 : 44, 203, isRecommended ? 228 : 212, isRecommended ? 58 : 54);
        playButton.Node.Child("label")?.Get<Label>()?.FontSize = isRecommended ? 34 : 28;
        roomView?.LayTables();
        playButton.Node.Get<Panel>()!.Painter = isRecommended
            ? Painters.Create("main-button").In(playButton.State)
            : _playLook.In(playButton.State);
        _tableBg.Painter = new TableCardPainter(
            new CityPainter(RoomLook.Of(Room, tableModel.roomIndex).City, tableIndex, Bg.assets.content.Pictures)
        )
        {
            Recommended = isRecommended,
            Locked = IsLevelLocked() || IsLiquidityLocked() || tableModel.IsComingSoon(),
            Seed = 51 + 4 * tableIndex,
        };
    }

    private void UpdateCashInfo() =>
        Guard(
            nameof(UpdateCashInfo),
            () =>
            {
                if (tableModel.IsComingSoon())
                    return;
                _cashInfoContainer.Active = HasRoomForRules(Node);
                if (_cashInfoContainer.Active)
                    ShowRules(tableModel, _turnTimeText, _maxDoubleImage);
            }
        );
}
