/*
 * Shows the invitation only while the player is in no race and the lounge accepts input.
 * UpdateView runs at the start and whenever the lounge becomes ready or its interactivity changes.
 * A click on the join button only asks the controller to assign a race; the view then follows the
 * controller's state through those same events.
 */
namespace Kestrune.Client.Features.Race;

/// <summary>Invites the player to join a race. It is hidden while opponents are looked for.</summary>
public sealed class RaceEvolutionJoinView : LoungeModule<BaseRaceEvolutionController>
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _title = null!;

    [FromView]
    private readonly AvatarView _userImage = null!;

    [FromView]
    private readonly Label _userName = null!;

    [FromView]
    private readonly Button _joinButton = null!,
        _closeButton = null!;

    protected override void OnModel()
    {
        _joinButton.OnClick.Add(OnJoinClick);
        // Without a race there is nothing to see below, so closing leaves the lounge.
        _closeButton.OnClick.Add(controller.ExitFeature);
        Listen(controller.onLoungeReady, UpdateView);
        Listen(controller.onInteractableChange, _ => UpdateView());
        UpdateView();
    }

    private void UpdateView()
    {
        // Sound, title and avatar are set only on the change from hidden to shown, so repeated
        // events don't play the sound again.
        var wasShown = _container.Active;
        _container.Active = !controller.isAssignedToRace && controller.isInteractable;
        if (!_container.Active || wasShown)
            return;
        if (controller.isWinnerRace)
            services.PlaySound(RaceEvolutionLounge.SOUND_WINNER_JOIN);
        services.LocaliseText(_title, controller.isWinnerRace ? "race winners title" : "race join title");
        controller.loungeHost.SetUserAvatar(_userImage);
        _userName.Text = controller.loungeHost.GetUserName();
    }

    private void OnJoinClick()
    {
        services.PlaySound(RaceEvolutionLounge.SOUND_BUTTON);
        controller.AssignToRace();
    }
}
