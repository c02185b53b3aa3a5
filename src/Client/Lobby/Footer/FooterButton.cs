namespace Kestrune.Client.Lobby;

/// <summary>A feature on the shelf of the lobby: locked until its level, announced until it runs, and then open.</summary>
public abstract class FooterButton : BgViewBehaviour
{
    private const string TEXT_KEY_COMING_SOON = "COMING SOON";

    [FromView]
    private readonly LockedButton _btn = null!;

    protected LockedButton button => _btn;

    protected abstract string labelKey { get; }

    /// <summary>Level at which the feature opens to a player.</summary>
    protected abstract int minLevel { get; }

    /// <summary>Whether there is anything to see behind the button now.</summary>
    protected virtual bool isRunning => false;

    public void UpdateView()
    {
        if (_btn.Initialize(labelKey, minLevel, OnClick) && !isRunning)
            _btn.Close(TEXT_KEY_COMING_SOON);
    }

    protected virtual void OnClick() { }

    protected override void OnAdded()
    {
        base.OnAdded();
        UpdateView();
        listeners.Add<int>(Bg.M.player, nameof(PlayerModel.onLevelUpdate), _ => UpdateView());
    }
}
