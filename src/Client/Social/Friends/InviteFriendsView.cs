/*
 * Shows the player's own invitation code with buttons to share it, and a field to enter a
 * friend's. Add sends the entered code and locks the button; the answer comes back through the
 * model's onCodeAnswered to OnAnswered, which shows it and sets the button anew. Separately, a
 * growing friend list tells the player that somebody has joined. The answer line is shared by all
 * of these, so the latest message replaces the one before.
 */
namespace Kestrune.Client.Social;

/// <summary>Lets friends find each other: the player shares a code, or enters that of somebody else.</summary>
public sealed class InviteFriendsView : BgViewBehaviour
{
    private const int HalfOfCode = 4;

    [FromView]
    private readonly TextField _titleTxt = null!,
        _subTitleTxt = null!,
        _shareInviteTxt = null!,
        _codeTxt = null!,
        _answerTxt = null!;

    [FromView]
    private readonly ShareButtonsView _shareButtons = null!;

    [FromView]
    private readonly TextInput _codeInput = null!;

    [FromView]
    private readonly Button _addBtn = null!;

    private int _numFriends;

    private static PlayWithFriendsModel model => Bg.M.playWithFriends;

    protected override void OnAdded()
    {
        base.OnAdded();
        // The bonus is the first entry of the list; a missing or empty list gives 0 coins.
        var coins = Currency.Long((long)(Bg.M.bonus.invitedFriendFacebookBonusData?.FirstOrDefault() ?? 0));
        _titleTxt.SetTextMapping("GET {0} FREE COINS", coins);
        _subTitleTxt.SetTextMapping("Invite Friends sub title");
        _shareInviteTxt.SetTextMapping("invite friends share Invite Txt");
        _addBtn.SetTextMapping("invite friends add button");
        _answerTxt.text = _codeInput.Text = "";
        _shareButtons.onInviteClicked = OnInvited;
        listeners.Add(_addBtn.OnClick, Add);
        listeners.Add<string>(_codeInput.OnSubmit, _ => Add());
        listeners.Add<string>(_codeInput.OnChange, _ => OnTyped());
        listeners.Add<InviteCodeStatus>(model.onCodeAnswered, OnAnswered);
        listeners.Add(model, nameof(PlayWithFriendsModel.onPlayWithFriendsDataUpdate), OnFriendsChanged);
        // The count to compare with later, so that friends who are already there aren't announced
        // as new.
        _numFriends = model.playWithFriendsList.Count;
        UpdateButton();
        ShowCode();
    }

    /// <summary>Tells a player who waits here after sending out the code that a friend has entered it.</summary>
    private void OnFriendsChanged()
    {
        if (model.playWithFriendsList.Count > _numFriends)
            ShowAnswer(InviteCodeStatus.Joined);
        // Kept up to date when the list shrinks too: after going from 3 friends to 2, the next one
        // to join is noticed at 3.
        _numFriends = model.playWithFriendsList.Count;
        ShowCode();
    }

    private void ShowCode()
    {
        var code = model.inviteCode;
        // A code of eight characters such as ABCDEFGH is shown as "ABCD EFGH"; one of four or
        // fewer stays whole.
        _codeTxt.text = code.Length > HalfOfCode ? $"{code[..HalfOfCode]} {code[HalfOfCode..]}" : code;
        _shareButtons.UpdateView();
    }

    private void OnTyped()
    {
        // The answer to the last code would otherwise seem to be about this one.
        _answerTxt.text = "";
        UpdateButton();
    }

    private void UpdateButton() => _addBtn.Interactable = _codeInput.Text.Trim() != "";

    private void Add()
    {
        var code = SafeText.Clean(_codeInput.Text.Trim());
        // Submitting from the text field bypasses the button, so its lock is checked here too. The
        // text is tested again because cleaning may leave nothing of it.
        if (code == "" || !_addBtn.Interactable)
            return;
        // Locked until the answer arrives or the player types again, so that repeated clicks don't
        // send the code twice.
        _addBtn.Interactable = false;
        // After a lost connection, the code is sent again.
        Bg.M.gifts.invitingPlayerFbid = code;
        // If the code wasn't sent, no answer will free the button, so it is done here.
        if (!Bg.C.comms.Send(BgMessages.Create<SendInviteFriendsCommand>(code)))
            UpdateButton();
    }

    private void OnAnswered(InviteCodeStatus status)
    {
        ShowAnswer(status);
        // A code that didn't succeed stays in the field, where the player can correct it.
        if (status == InviteCodeStatus.Joined)
            _codeInput.Text = "";
        // Follows the clearing, because the button depends on the text: it stays locked after a
        // success and is freed otherwise.
        UpdateButton();
    }

    /// <summary>
    /// The status number is part of the text's key, so renumbering InviteCodeStatus would show
    /// other texts.
    /// </summary>
    private void ShowAnswer(InviteCodeStatus status) =>
        _answerTxt.SetTextMapping($"invite friends answer {(int)status}");

    private void OnInvited(InviterBase channel)
    {
        if (channel is NativeInviter)
            _answerTxt.SetTextMapping("invite friends copied");
    }
}
