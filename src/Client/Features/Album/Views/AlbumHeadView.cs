/*
 * Shows the logo and title of the open set, or of the album when no set is open, and hides both
 * during joker selection. Show sets everything from the controller's present state, so the signals
 * for view, joker selection and progress can all lead to it. Only a change from set to set takes
 * the way through OnSetChange, which fades the old heading out before Show swaps it.
 */
namespace Kestrune.Client.Features.Album;

/// <summary>Names the open album or set above its page.</summary>
public sealed class AlbumHeadView : BaseAlbumView
{
    private const float SET_TITLE_SWAP_DELAY = 0.3f;

    [FromView]
    private readonly Picture _logo = null!;

    [FromView]
    private readonly Label _title = null!;

    [FromView]
    private readonly Node _albumArt = null!,
        _infoButton = null!;

    protected override void OnModel()
    {
        ShowOn(
            Show,
            controller.onViewChange,
            controller.onJokerSelectionStateChange,
            controller.onProgressAlbumChanged
        );
        Listen(controller.onViewedSetChange, OnSetChange);
        Show();
    }

    private void OnSetChange()
    {
        if (controller.currentSet == null)
            return;
        _title.Node.Tween().Fade(0, SET_TITLE_SWAP_DELAY);
        // Both fades last equally long, so one callback is enough: Show swaps picture and text
        // while they are invisible.
        _logo.Node.Tween().Fade(0, SET_TITLE_SWAP_DELAY).OnDone(Show);
    }

    private void Show()
    {
        var set = controller.currentSet;
        _logo.Node.Active = _title.Node.Active = !controller.isInJokerSelection;
        // Undoes the fade from OnSetChange; without this the new heading would stay invisible.
        _logo.Node.Alpha = _title.Node.Alpha = 1;
        _albumArt.Active = set == null && _logo.Node.Active;
        _infoButton.Active =
            controller.hasInfo && controller.currentAlbumIsActiveAndNotReactivated && !controller.isInJokerSelection;
        var art = set == null ? controller.GetAlbumHeaderTitleSprite() : controller.GetSetHeaderTitleSprite(set.id);
        if (art != null)
            _logo.Sprite = art;
        if (set == null)
            services.LocaliseText(_title, "album title");
        else
            _title.Text = LangTools.ToCapitals(Bg.M.text.GetText($"album set {set.name}"));
    }
}
