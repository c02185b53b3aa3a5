namespace Kestrune.Client.Features.Topical;

/// <summary>The event's lounge.</summary>
public sealed class TopicalLounge : BaseLounge<BgTopicalController>
{
    public const string SAVE_KEY_FTUE = "topical ftue";
}

/// <summary>What stands beside the chest is gone while it opens.</summary>
public sealed class TopicalMainView : LoungeModule<BgTopicalController>
{
    private const double FadeTime = 0.3;

    protected override void OnModel()
    {
        Listen(controller.onChestOpenStart, () => Node.Tween().Fade(0, FadeTime));
        Listen(controller.onWheelViewClose, () => Node.Tween().Fade(1, FadeTime));
    }
}

/// <summary>Says once what the event is about.</summary>
public sealed class TopicalFtue : LoungeModule<BgTopicalController>
{
    private const float TableHeight = 72;

    private float _height;

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _ftueFinishButton = null!;

    /// <summary>The cheapest of the tables at which games bring more.</summary>
    [FromView]
    private readonly SeasonalTableView _seasonTable = null!;

    protected override void OnModel()
    {
        _container.Active = !services.LoadKeyValue(TopicalLounge.SAVE_KEY_FTUE);
        _height = _seasonTable.Node.Parent!.Height;
        // The tables may come later than the lounge.
        controller.loungeListeners.Add(Bg.M.lobby, nameof(LobbyModel.onSpecialRoomsDataUpdate), ShowTable);
        ShowTable();
        _ftueFinishButton.OnClick.Add(() =>
        {
            _container.Active = false;
            services.SaveKeyValue(TopicalLounge.SAVE_KEY_FTUE, true);
        });
    }

    private void ShowTable()
    {
        var table =
            controller.tables.Count > 0
                ? Bg.M.lobby.GetSpecialRoomTables(controller.tables).MinBy(table => table.bet)
                : null;
        _seasonTable.Node.Active = table != null;
        _seasonTable.Init(table);
        _seasonTable.Node.Parent!.Height = _height + (table == null ? 0 : TableHeight);
    }
}

/// <summary>The tables on which games bring more hearts.</summary>
public sealed class TopicalTableGroupView : BaseTableGroupView<BgTopicalController>
{
    protected override IReadOnlyList<int> tables => controller.tables;

    protected override OpenTableRequestOrigin _origin => OpenTableRequestOrigin.Topical;
}

/// <summary>A chest of the list, by its place there.</summary>
public sealed class TopicalChestSpriteByIndex : LoungeModule<BgTopicalController>
{
    public int index { get; set; }

    protected override void OnModel()
    {
        var chest = controller.chestsLegend.ElementAtOrDefault(index);
        Node.Active = chest != null;
        if (chest != null)
            Node.Get<Picture>()!.Sprite = controller.GetChestIcon(chest.chestId);
    }
}

/// <summary>Opens the list of all chests.</summary>
public sealed class TopicalLegendButtonView : LoungeModule<BgTopicalController>
{
    [FromView]
    private readonly Button _button = null!;

    protected override void OnModel() =>
        _button.OnClick.Add(() =>
        {
            if (controller.isInteractable)
                controller.GetSubView<TopicalLegendView>()?.Open();
        });
}

/// <summary>What each kind of chest can hold; the better ones stand larger.</summary>
public sealed class TopicalLegendView : LoungeModule<BgTopicalController>
{
    private const float Growth = 0.1f;

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly LegendView _rows = null!;

    [FromView]
    private readonly Button _closeButton = null!;

    public void Open()
    {
        _container.Active = true;
        _rows.Init(
            controller.chestsLegend.Select(chest => (controller.GetChestIcon(chest.chestId)!, chest.goods)),
            services
        );
        foreach (var (index, chest) in _rows.Node.FindDeepChildren("chest").Index())
            chest.Scale = new(1 + Growth * index, 1 + Growth * index);
    }

    protected override void OnModel()
    {
        _container.Active = false;
        _closeButton.OnClick.Add(() => _container.Active = false);
    }
}

/// <summary>The event in the lobby. It says that something waits, not how much.</summary>
public sealed class MetaTopicalButton : MetaNewsButton;

public sealed class TopicalGamePanelView : AwardGamePanelView;

public sealed class TopicalItemIcon() : BaseQuestItemIcon("topical");

public sealed class TopicalTableIndicatorView : CashInfoCompetitorQuestTableView;
