namespace Kestrune.Client.Lobby;

/// <summary>Shows contests and races as a part of another view, without a popup of their own.</summary>
public sealed class ContestView : BgViewBehaviour
{
    private ContestScreens _screens = null!;

    public ContestPopup.State currentState => _screens.currentState;

    public void SetState(ContestPopup.State state) => _screens.SetState(state);

    public T? GetTabView<T>(ContestPopup.Tab tab)
        where T : class => _screens.GetTabView<T>(tab);

    protected override void Init()
    {
        base.Init();
        _screens = new(Node);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _screens.Open();
        Bg.ReportEvent(BgTrackedEvent.EnterContests, "");
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _screens.Close();
    }
}
