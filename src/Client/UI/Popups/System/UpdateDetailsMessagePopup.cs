namespace Kestrune.Client.UI;

/// <summary>
/// Tells the player in the avatar shop whether their new name and picture were accepted, or asks whether to save them.
/// </summary>
public sealed class UpdateDetailsMessagePopup : BgPopupBase
{
    /// <summary>For each status, the keys of the message's two lines, and whether the message is a question.</summary>
    private static readonly Dictionary<AvatarShopPopup.Status, (string First, string Second, bool Asks)> Messages =
        new()
        {
            [AvatarShopPopup.Status.OK] = ("your profile has", "been updated", false),
            [AvatarShopPopup.Status.ILLEGAL_CHARACTERS] = ("please try another name", "", false),
            [AvatarShopPopup.Status.OFFENSIVE_WORD] = ("please try another name", "", false),
            [AvatarShopPopup.Status.CLOSE] = ("would you like to save", "your changes", true),
            [AvatarShopPopup.Status.NO_CHANGE] = ("no change in your details", "was recorded", false),
        };

    [FromView]
    private readonly TextField _popupText = null!,
        _popupText1 = null!;

    [FromView]
    private readonly Button _okBtn = null!,
        _yesBtn = null!,
        _noBtn = null!;

    private State? _state;

    /// <summary>The player's answer. <see cref="State.Close"/> also stands for a message that was only read.</summary>
    public enum State
    {
        Close = 0,
        Yes = 1,
        No = 2,
    }

    /// <summary>The shop that shows this popup.</summary>
    public AvatarShopPopup avatarShop { get; set; } = null!;

    /// <summary>
    /// The player's answer; null until there is one. Only the first answer counts each time that the popup is shown.
    /// </summary>
    public State? state
    {
        get => _state;
        private set
        {
            if (_state != null)
                return;
            _state = value;
            avatarShop.OnMessageClosed(value!.Value);
        }
    }

    public override void OnCloseClick() => Answer(State.Close);

    /// <summary>Lets the shop hide this popup, since closing it would close the shop around it, too.</summary>
    public override void OnBackButtonClick() => avatarShop.OnBackButtonClick();

    protected override void OnAdded()
    {
        base.OnAdded();
        _state = null;
        var known = Messages.TryGetValue(avatarShop.status, out var message);
        if (known)
        {
            _popupText.SetTextMapping(message.First);
            _popupText1.SetTextMapping(message.Second);
        }
        _okBtn.Node.Active = known && !message.Asks;
        _yesBtn.Node.Active = _noBtn.Node.Active = message.Asks;
        listeners.Add(_okBtn.OnClick, () => Answer(State.Close));
        listeners.Add(_yesBtn.OnClick, () => Answer(State.Yes));
        listeners.Add(_noBtn.OnClick, () => Answer(State.No));
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        state = State.Close;
    }

    private void Answer(State answer)
    {
        state = answer;
        Close();
    }
}
