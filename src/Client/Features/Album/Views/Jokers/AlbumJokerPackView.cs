/*
 * Draws the number, timer and idle animation for the jokers of one Rarity, and passes a click on
 * to the controller. Rarity must be set before OnModel runs, because the timer subscription is
 * made there for the value it then has, while UpdateView reads it afresh each time.
 */
namespace Kestrune.Client.Features.Album;

/// <summary>Shows the jokers of one rarity.</summary>
public sealed class AlbumJokerPackView : BaseAlbumView
{
    [FromView]
    private readonly Node _timerContainer = null!;

    [FromView]
    private readonly Label _timerText = null!,
        _packsAmountText = null!;

    [FromView]
    private readonly Button _btn = null!;

    /// <summary>The highest rarity of a card that these jokers can replace.</summary>
    public int Rarity { get; set; } = BaseAlbumController.FIRST_JOKER_RARITY;

    private Animator Anim => Node.Get<Animator>()!;

    protected override void OnModel()
    {
        Anim.KeepsState = true;
        _btn.OnClick.Add(OnClick);
        ShowOn(UpdateView, controller.onPacksInventoryChanged, controller.onViewChange);
        Listen(controller.OnJokerTimerUpdate(Rarity), ShowTime);
        UpdateView();
    }

    private void UpdateView()
    {
        var count = controller.GetJokerPackAmountByRarity(Rarity);
        // The count decides everything: at 0 the button is disabled, the timer hidden, the text
        // "0" and the animation "pack_idle_off".
        _btn.Interactable = _timerContainer.Active = count > 0;
        _packsAmountText.Text = $"{count}";
        Anim.Play(count > 0 ? "pack_idle_on" : "pack_idle_off");
        ShowTime(controller.GetJokerRemainingSeconds(Rarity));
    }

    private void OnClick()
    {
        if (!controller.isInteractable)
            return;
        services.PlaySound("album_open_pack_clicked");
        Anim.Play("pack_click", 1);
        // The controller expects an index here and not the rarity itself, hence the conversion.
        controller.OnJokerPackClick(BaseAlbumController.JokerRarityToIndex(Rarity));
    }

    private void ShowTime(int seconds) => services.SetTimerText(_timerText, seconds);
}
