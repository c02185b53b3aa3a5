/*
 * Decides whether a table carries the achievements badge and which star node it shows; SetModel,
 * the entry into the scene and both achievements signals lead to UpdateView, which works out
 * everything anew, so their order doesn't matter.
 */
namespace Kestrune.Client.Lobby;

/// <summary>The badge of a table whose games count for achievements. It has one to three stars.</summary>
public class TableAchievementsBadgeView : BgViewBehaviour
{
    [FromView]
    private readonly Node _badgeBgContainer = null!,
        _badgeStar1 = null!,
        _badgeStar2 = null!,
        _badgeStar3 = null!;

    private TableModel? _tableModel;

    public void SetModel(TableModel table)
    {
        _tableModel = table;
        UpdateView();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.C.achievements.onTableConfigsChanged, UpdateView);
        listeners.Add(Bg.C.achievements.onPlanEnd, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        var config =
            _tableModel != null && Bg.C.achievements.IsActive() ? Bg.C.achievements.GetTableConfig(_tableModel) : null;
        _badgeBgContainer.Active = config != null;
        if (config == null)
            return;
        // One star node is on at a time: 0 or less gives _badgeStar1, 1 gives _badgeStar2, and 2
        // or more gives _badgeStar3.
        var stars = Math.Clamp(config.taskGpsShift, 0, 2);
        (_badgeStar1.Active, _badgeStar2.Active, _badgeStar3.Active) = (stars == 0, stars == 1, stars == 2);
    }
}
