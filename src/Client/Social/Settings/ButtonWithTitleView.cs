/*
 * Gives the settings buttons that lead elsewhere their common behaviour. The base class finds the
 * button on its own node, sets its text when added and handles the click; a subclass supplies only
 * the text key and the destination.
 */
namespace Kestrune.Client.Social;

/// <summary>An entry of the settings that leads to another part of the game, and leaves the settings behind.</summary>
public abstract class ButtonWithTitleView : BgViewBehaviour
{
    protected abstract string textKey { get; }

    /// <summary>
    /// Looked up at first use and then kept, so the node must carry a Button.
    /// </summary>
    private Button Button => field ??= Node.Get<Button>()!;

    protected abstract void OnClick();

    protected override void Init()
    {
        base.Init();
        Button.OnClick.Add(OnClickBase);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        Button.SetTextMapping(textKey);
    }

    private void OnClickBase()
    {
        // The destination is opened first, and then the settings are closed if they are found as
        // the active popup; otherwise nothing is closed.
        OnClick();
        Bg.C.popups.GetActivePopup<SettingsPopupNew>()?.Close();
    }
}

public sealed class LeaderboardButtonView : ButtonWithTitleView
{
    protected override string textKey => "lobby footer leaderboard button";

    protected override void OnClick() => Bg.C.leaderboard.OpenLeaderboardsPopup(LeaderboardsPopup.Tab.Friends);
}

public sealed class TournamentsButtonView : ButtonWithTitleView
{
    protected override string textKey => "lobby footer tournaments button";

    protected override void OnClick() =>
        Bg.C.popups.DisplayPopup(TournamentsPopup.Create(), PopupDisplayMode.ShowAndRemove);
}
