/*
 * Waits for the tables controller to report an unlocked table and lets the highlight node blink if
 * it is the table of this view. BaseTableView hands over the model through IModelReceiver, and may
 * do so again with another table, so SetModel starts by dropping the old listeners. While the
 * table is out of view the blink is paused, not ended.
 */
namespace Kestrune.Client.Lobby;

/// <summary>Lets a table glow for a while when a new level has opened it.</summary>
public class TableUnlockHighlightView : Component, IModelReceiver<TableModel>
{
    private const int Blinks = 6;
    private const float BlinkTime = 0.75f;

    private readonly Listeners _listeners = new();

    [FromView]
    private readonly Node _unlockHighlight = null!;

    private TableModel _tableModel = null!;

    public void SetModel(TableModel table)
    {
        _tableModel = table;
        // The node may still glow for the former table when a new one is set.
        _unlockHighlight.Active = false;
        _listeners.Remove();
        _listeners.Add<TableModel>(Bg.C.tables, nameof(TablesController.onTableUnlocked), OnTableUnlock);
        if (Node.FindAbove<BaseTableView>() is { } view)
            _listeners.Add<bool>(view.onVisibleChange, OnTableIsVisibleChange);
    }

    /// <summary>Lets the table glow. The promise is rejected when the glow is cut short.</summary>
    public IPromise ComposeUnlockAnimation()
    {
        var shown = new Promise();
        _unlockHighlight.MoveToFront();
        _unlockHighlight.Active = true;
        var blink = _unlockHighlight.Tween().Fade(1, BlinkTime, from: 0).Loop(Blinks, yoyo: true);
        // End runs both when the blink finishes and when it is killed, so the node is hidden in
        // either case before the promise is settled.
        blink.Ended.ToPromise().Then(End).Done();
        return shown;

        void End(bool isComplete)
        {
            _unlockHighlight.Active = false;
            if (isComplete)
                shown.Resolve();
            else
                shown.Reject(new RejectedException("Tween was killed before completing"));
        }
    }

    protected override void OnDestroy() => _listeners.Remove();

    /// <summary>
    /// The signal comes from the controller and not from one table, so each highlight view hears of
    /// every unlock and has to pick out its own.
    /// </summary>
    private void OnTableUnlock(TableModel table)
    {
        // Nothing depends on whether the glow is cut short.
        if (table == _tableModel)
            ComposeUnlockAnimation().DoneQuietly();
    }

    private void OnTableIsVisibleChange(bool visible)
    {
        var tweens = Scene.System<Tweens>();
        if (visible)
            tweens.Resume(_unlockHighlight);
        else
            tweens.Pause(_unlockHighlight);
    }
}
