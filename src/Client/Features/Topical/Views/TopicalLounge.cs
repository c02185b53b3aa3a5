namespace Kestrune.Client.Features.Topical;

/// <summary>The lounge of the topical event.</summary>
public sealed class TopicalLounge : BaseLounge<BgTopicalController>
{
    public const string SAVE_KEY_FTUE = "topical ftue";
}

/// <summary>Fades the panels beside the chest while it opens and the wheel draws the next chest.</summary>
public sealed class TopicalMainView : LoungeModule<BgTopicalController>
{
    private const double FadeTime = 0.3;
    private const double Faded = 0.45;

    protected override void OnModel()
    {
        Listen(controller.onChestOpenStart, () => Fade(true));
        Listen(controller.onWheelViewClose, () => Fade(false));
    }

    private void Fade(bool isFaded)
    {
        Node.Hittable = !isFaded;
        Node.Tween().Fade(isFaded ? Faded : 1, FadeTime);
    }
}

/// <summary>Explains the topical event each time the lounge opens, until the player has clicked the explanation away.</summary>
public sealed class TopicalFtue : LoungeModule<BgTopicalController>
{
    private const float TableHeight = 72;

    private float _height;

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _ftueFinishButton = null!;

    /// <summary>The cheapest of the tables whose games bring more items.</summary>
    [FromView]
    private readonly SeasonalTableView _seasonTable = null!;

    protected override void OnModel()
    {
        _container.Active = !services.LoadKeyValue(TopicalLounge.SAVE_KEY_FTUE);
        _height = _seasonTable.Node.Parent!.Height;
        // The tables may become known only after the lounge has opened.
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

/// <summary>The tables whose games bring more items for the event's chests.</summary>
public sealed class TopicalTableGroupView : BaseTableGroupView<BgTopicalController>
{
    protected override IReadOnlyList<int> tables => controller.tables;

    protected override OpenTableRequestOrigin _origin => OpenTableRequestOrigin.Topical;
}
