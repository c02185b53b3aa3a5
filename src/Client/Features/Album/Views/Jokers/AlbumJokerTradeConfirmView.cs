/*
 * Runs the last step of a joker's use. OpenTradeMenu shows the joker beside the chosen card; the
 * confirm button only notifies the controller, and UseJokerRoutine plays the exchange and closes
 * the menu itself. Cancelling closes the menu without a call to the controller.
 */
using System.Collections;

namespace Kestrune.Client.Features.Album;

/// <summary>Asks the player to confirm which card the joker becomes, and then shows the exchange.</summary>
public sealed class AlbumJokerTradeConfirmView : BaseAlbumView, IAlbumJokerTradeMenu
{
    private const float InitialWaitBeforeUpdatingSwitchCard = 1;
    private const float WaitAfterUpdatingSwitchCard = 2.6f;

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Picture _jokerImage = null!;

    [FromView]
    private readonly AlbumCardView _switchCard = null!;

    [FromView]
    private readonly Emitter _sparks = null!;

    [FromView]
    private readonly Button _btnConfirm = null!,
        _btnCancel = null!;

    /// <summary>
    /// False also while a parent node is inactive, even if the container itself is switched on.
    /// </summary>
    public bool isOpen => _container.IsActiveInTree;

    private Animator Anim => Node.Get<Animator>()!;

    public void OpenTradeMenu(int jokerRarity, int setId, int cardId)
    {
        if (controller.GetCurrentlyUsedJokerCardSprite() is { } joker)
            _jokerImage.Sprite = joker;
        _container.Active = true;
        _switchCard.Init(controller, cardId, isCardBoom: false);
        // Returns the animator to its start, since an earlier exchange leaves it in "switch".
        Anim.Play("idle");
    }

    /// <summary>
    /// Must be run as a coroutine to its end, because Close is its last step: 1 + 2.6 = 3.6 seconds
    /// after the start.
    /// </summary>
    public IEnumerator UseJokerRoutine(int setId, int cardId)
    {
        services.PlaySound("joker switch");
        Anim.Play("switch");
        yield return Wait.Seconds(InitialWaitBeforeUpdatingSwitchCard);
        _switchCard.Init(controller, cardId, isCardBoom: false);
        _sparks.Play();
        services.PlaySound("open pack new card");
        yield return Wait.Seconds(WaitAfterUpdatingSwitchCard);
        Close();
    }

    public void Close() => _container.Active = false;

    protected override void OnModel()
    {
        Close();
        _btnConfirm.OnClick.Add(() =>
        {
            if (controller.isInteractable)
                controller.OnJokerTradeConfirm();
        });
        _btnCancel.OnClick.Add(() =>
        {
            if (controller.isInteractable)
                Close();
        });
    }
}
