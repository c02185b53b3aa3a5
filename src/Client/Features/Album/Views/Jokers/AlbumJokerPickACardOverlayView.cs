/*
 * Follows the controller's joker selection: each change of that state shows or hides the overlay.
 */
namespace Kestrune.Client.Features.Album;

/// <summary>Asks the player which card the chosen joker should replace.</summary>
public sealed class AlbumJokerPickACardOverlayView : BaseAlbumView
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Picture _jokerImage = null!;

    protected override void OnModel()
    {
        ShowOn(UpdateView, controller.onJokerSelectionStateChange);
        UpdateView();
    }

    private void UpdateView()
    {
        // The old Active value is read before it is overwritten, so "enter" plays only when the
        // overlay appears, not on updates while it is open.
        var isShown = controller.isInJokerSelection;
        if (isShown && !_container.Active)
            Node.Get<Animator>()!.Play("enter");
        _container.Active = isShown;
        if (isShown && controller.GetCurrentlyUsedJokerCardSprite() is { } joker)
            _jokerImage.Sprite = joker;
    }
}
