/*
 * Builds one layer for each badge id of the table, plus a last one with the countdown while a
 * promotion is active, and leaves it to the base class to play them in turn. SetModel and the
 * entry into the scene both lead to Restart, which builds all layers anew. The base takes its
 * clock from GetBadgeSecondsLeft and writes the countdown into _timerTxt.
 */
namespace Kestrune.Client.Lobby;

/// <summary>The badge that says what is special about a table, and how long a promotion there still lasts.</summary>
public class TableBadge : TableBadgeBase
{
    public const int NO_BADGE = 0;
    public const int NEW_BADGE = 1;
    public const int TURBO_BADGE = 2;
    public const int OPEN_TO_ALL_BADGE = 3;
    public const int OPEN_AT_LEVEL_BADGE = 4;
    public const int DOUBLE_XP_BADGE = 5;
    public const int TRIPLE_XP_BADGE = 6;
    public const int CONTEST_BADGE = 7;
    public const int DYNAMIC_TEXT_BADGE = 8;
    public const int XMAS_BADGE = 9;
    public const int EXTRA_XP_25_BADGE = 10;
    public const int EXTRA_XP_50_BADGE = 11;
    public const int EXTRA_XP_75_BADGE = 12;
    public const int HALLOWEEN_BADGE = 13;

    [FromView]
    private readonly Node _badgeProto = null!,
        _timeProto = null!;

    private TableModel? _tableData;

    public override int GetBadgeSecondsLeft() => (int)(_tableData?.promotionTimeLeft ?? 0);

    public void SetModel(TableModel table)
    {
        _tableData = table;
        // Before the node is in the scene the model is only stored, and OnAdded then does the
        // first Restart.
        if (isAddedToHierarchy)
            Restart();
    }

    protected override float GetAnimDuration() => 0.5f;

    protected override float GetHoldDuration() => 5;

    protected override void OnAdded()
    {
        base.OnAdded();
        Restart();
    }

    private void Restart()
    {
        // The running sequence still moves an old layer, so it must stop before the layers are
        // destroyed. The new layers must exist before the start, which hides them all and then
        // shows the first.
        StopBadgeAnimation();
        UpdateLayers();
        StartBadgeAnimation();
    }

    private void UpdateLayers()
    {
        SceneObjects.DestroyChildren(animContainer);
        // The old field went with the destroyed layers. Null also tells the base that there is no
        // countdown to update.
        _timerTxt = null;
        foreach (var id in _tableData?.badgeIdsArr ?? [])
            AddLayer(id, _tableData!);
        if (_tableData is not { promotionIsActive: true })
            return;
        _timerTxt = _timeProto.CreateAnother(animContainer).Find<TextField>(includeInactive: true)!;
        _timerTxt.text = GetTimerText();
    }

    private void AddLayer(int id, TableModel table)
    {
        var layer = _badgeProto.CreateAnother(animContainer);
        var icon = layer.Find<Picture>(includeInactive: true)!;
        icon.Node.Active = id != DYNAMIC_TEXT_BADGE;
        var text = layer.Find<TextField>(includeInactive: true)!;
        if (id == DYNAMIC_TEXT_BADGE)
        {
            text.text = table.promoText ?? "";
            return;
        }
        icon.Sprite = Bg.assets.content.Sprite($"badge_{id}");
        // The level badge alone fills a value into its text: id 4 uses the key "table badge 4"
        // with the table's level, id 2 uses "table badge 2" with none.
        text.SetTextMapping($"table badge {id}", id == OPEN_AT_LEVEL_BADGE ? [table.level] : []);
    }
}
