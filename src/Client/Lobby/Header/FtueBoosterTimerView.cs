/*
 * Shows its node until the button is clicked, and only if the local data doesn't yet say that this
 * has happened.
 */
namespace Kestrune.Client.Lobby;

/// <summary>Explains once what the clock of a booster means.</summary>
public class FtueBoosterTimerView : BgViewBehaviour
{
    private const string Viewed = "boosterFtueViewed";

    [FromView]
    private readonly TextField _title = null!;

    [FromView]
    private readonly Button _button = null!;

    public TextField title => _title;

    public void TryShowFtue()
    {
        if (Bg.M.localData.LoadBool(Viewed, false))
            return;
        Node.Active = true;
        _button.Interactable = true;
        _button.OnClick.RemoveAll();
        _button.OnClick.Add(Hide);
        // Saved on showing, not on the click, so an explanation that nobody dismissed doesn't come
        // back either.
        Bg.M.localData.SaveBool(Viewed, true);
    }

    private void Hide()
    {
        _button.Interactable = false;
        Node.Active = false;
    }
}
