/*
 * Shows the attacked player's name, avatar and the multiplier in a panel that starts hidden, and
 * exposes its two buttons so that the owner can attach the clicks.
 */
namespace Kestrune.Client.Features.Crafting;

/// <summary>Shows whose village is attacked, with buttons to choose another target.</summary>
public sealed class CraftingAttackerView : Component
{
    [FromView]
    private readonly Node _container = null!,
        _multiplier = null!;

    [FromView]
    private readonly CraftingUserAvatar _userAvatar = null!;

    [FromView]
    private readonly Label _userName = null!,
        _multiplierText = null!;

    [FromView]
    private readonly Button _friendsButton = null!,
        _revengeButton = null!;

    public Button FriendsButton => _friendsButton;

    public Button RevengeButton => _revengeButton;

    public void Show(UserModel user, int multiplier)
    {
        // Read before the panel is activated, so that the entrance plays only when the panel was
        // hidden, not when the target changes.
        var isNew = !_container.Active;
        _container.Active = true;
        _userAvatar.SetUser(user, _userName);
        _multiplier.Active = multiplier != 1;
        _multiplierText.Text = $"X{multiplier}";
        // Enables the buttons again, which stay disabled after the previous attack has ended.
        SetInteractable(true);
        if (isNew)
            Node.Get<Animator>()!.Play("Enter");
    }

    public void Hide() => _container.Active = false;

    public void SetInteractable(bool value) => _friendsButton.Interactable = _revengeButton.Interactable = value;

    protected override void OnCreate() => Hide();
}
