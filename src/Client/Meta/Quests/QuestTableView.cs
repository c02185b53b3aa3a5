/*
 * Marks a lobby table with a bag and its points while the quest controller finds a boost for that
 * table. UpdateView asks for the boost afresh when the view is added, when quests or boost configs
 * change, when the plan timer ends and when another table is set. It also publishes whether the
 * mark takes up its place.
 */
namespace Kestrune.Client.Meta;

/// <summary>Says on a table of the lobby that bags for the quest can be found there.</summary>
public sealed class QuestTableView : BgViewBehaviour, IModelReceiver<TableModel>, ICashInfoOccupier
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Picture _icon = null!;

    [FromView]
    private readonly Label _factorText = null!;

    private TableModel? _table;

    public bool isOccupied { get; private set; }

    public Signal onOccupationStateChange { get; } = new();

    public void SetModel(TableModel model)
    {
        _table = model;
        // Before the view is added the table is only stored; OnAdded draws it.
        if (isAddedToHierarchy)
            UpdateView();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onQuestUpdate), UpdateView);
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onBoostConfigsUpdate), UpdateView);
        listeners.Add(Bg.C.quest.onPlanTimerEnd, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        var boost = _table == null ? null : Bg.C.quest.ResolveTableBoost(_table);
        TurnsView.Set(Node, _container, isWanted: boost != null);
        if (boost != null)
        {
            _icon.Sprite = Bg.assets.content.Sprite($"quests-bag-{boost.bagId}");
            _factorText.Text = $"+{boost.bagMaxDp}";
        }
        // Swapping one boost for another redraws the mark above but raises no signal, as the place
        // stays taken.
        if (isOccupied == (boost != null))
            return;
        isOccupied = boost != null;
        onOccupationStateChange.Raise();
    }
}
