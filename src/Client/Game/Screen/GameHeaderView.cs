namespace Kestrune.Client.Game;

/// <summary>The lobby's bar over the end of a game. It waits above the screen until it is needed.</summary>
public class GameHeaderView : HeaderViewBase
{
    public override HeaderType headerType => HeaderType.EndGame;

    protected override void Init()
    {
        base.Init();
        HideBar(false);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        settingsButton.Node.Active = false;
    }
}
