/*
 * Ties three answer buttons to methods of the schooling controller, and a fourth button to a
 * sign-in view laid over the question. The popup keeps no answer itself: a click goes straight to
 * the controller, whose onInteractableChange event in turn switches the three answer buttons on
 * and off.
 */
namespace Kestrune.Client.Features.Tutorial;

/// <summary>Asks new players how well they know backgammon, which decides how they are taught.</summary>
public sealed class SchoolingFirstTimeLoadPopup : BgPopupBase
{
    [FromView]
    private readonly Button _newPlayerBtn = null!;

    [FromView]
    private readonly Button _knowTheBasicsBtn = null!;

    [FromView]
    private readonly Button _proPlayerBtn = null!;

    [FromView]
    private readonly Button _alreadyHaveUserBtn = null!;

    [FromView]
    private readonly SchoolingConnectToSocialView _socialView = null!;

    private static SchoolingController Schooling => Bg.C.schooling;

    /// <summary>Closes only the sign-in view above the question, since the player has to answer the question.</summary>
    public override void OnBackButtonClick() => _socialView.HideView();

    protected override void OnAdded()
    {
        base.OnAdded();
        Schooling.Free();
        Offer(_newPlayerBtn, Schooling.UserPreferenceSelectNew);
        Offer(_knowTheBasicsBtn, Schooling.UserPreferenceSelectKnowTheBasics);
        Offer(_proPlayerBtn, Schooling.UserPreferenceSelectAlternative);
        listeners.Add(_alreadyHaveUserBtn.OnClick, _socialView.Show);
        // Hidden, not just disabled, where Facebook isn't available or the player is already
        // connected to it.
        _alreadyHaveUserBtn.Node.Active = Bg.C.facebook.isAvailable && !Bg.M.player.IsConnectedToFacebook();
        Node.Get<Animator>()?.Play("enter");
    }

    /// <summary>
    /// Wires one answer. The choice runs before the click sound, and one change of the controller's
    /// state reaches all the offered buttons, not only the clicked one.
    /// </summary>
    private void Offer(Button button, Action choose)
    {
        listeners.Add(
            button.OnClick,
            () =>
            {
                choose();
                Schooling.baseFeature.PlaySound(SchoolingLounge.SOUND_PLAY_BUTTON_CLICKED);
            }
        );
        listeners.Add(Schooling.onInteractableChange, isFree => button.Interactable = isFree);
    }
}
