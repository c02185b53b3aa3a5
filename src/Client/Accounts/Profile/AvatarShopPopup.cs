namespace Kestrune.Client.Accounts;

/// <summary>Lets the player choose a name and one of the pictures, which the server then accepts or refuses.</summary>
public sealed class AvatarShopPopup : BgPopupBase
{
    private const int MostCharacters = 10;

    private static readonly IReadOnlyList<string> _avatarIds =
    [
        "a3.png",
        "a4.png",
        "a5.png",
        "a7.png",
        "a8.png",
        "a9.png",
        "a10.png",
        "a11.png",
        "a12.png",
    ];

    [FromView]
    private readonly UpdateDetailsMessagePopup _updateMessageView = null!;

    [FromView]
    private readonly AvatarView _userProfileImage = null!;

    [FromView]
    private readonly Template _avatarTemplate = null!;

    [FromView]
    private readonly ToggleGroup _avatarsContainer = null!;

    [FromView]
    private readonly TextInput _inputTextField = null!;

    [FromView]
    private readonly Button _clearTextBtn = null!,
        _saveBtn = null!,
        _fbConnectBtn = null!;

    private State _state;
    private long _player;

    /// <summary>Gives up the last request to save, which a lost connection won't answer any more.</summary>
    private Action? _giveUp;

    public AvatarShopPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = NO_TRANSITION;
        // The popup's picture extends above its frame, so the middle of the frame is lower.
        scaleFromCenterOffset = new(0, 24);
    }

    /// <summary>
    /// What the message over the avatar shop is about: the server's answer, unsaved changes, or that nothing has changed.
    /// </summary>
    public enum Status
    {
        OK = 0,
        ILLEGAL_CHARACTERS = 1,
        OFFENSIVE_WORD = 2,
        CLOSE = 4,
        NO_CHANGE = 5,
    }

    /// <summary>Whether the popup shows the shop itself or a message over it.</summary>
    public enum State
    {
        AvatarShop = 0,
        UpdateMessage = 1,
    }

    public Status status { get; private set; }

    public State state
    {
        get => _state;
        private set
        {
            _state = value;
            _updateMessageView.Node.Active = value == State.UpdateMessage;
        }
    }

    private static PlayerModel player => Bg.M.player;

    private string NewName => _inputTextField.Text.Trim();

    public static AvatarShopPopup Create(Node? parent = null) =>
        Bg.assets.templates.avatarShop.Instantiate<AvatarShopPopup>(parent);

    /// <summary>The chosen picture; null when the player's picture isn't one of the shop's and none was chosen.</summary>
    public AvatarView? GetSelected() => _avatarsContainer.Chosen?.Node.Find<AvatarView>();

    public string? GetSelectedAvatarId() => GetSelected()?.model?.GetAvatarId();

    public void ShowMessageView(Status about)
    {
        status = about;
        state = State.UpdateMessage;
    }

    /// <summary>Called when the player has answered the message over the shop, or the message was closed.</summary>
    public void OnMessageClosed(UpdateDetailsMessagePopup.State answer)
    {
        if (answer == UpdateDetailsMessagePopup.State.Yes)
        {
            OnSaveClick();
            return;
        }
        if (status is Status.ILLEGAL_CHARACTERS or Status.OFFENSIVE_WORD)
            ClearName();
        if (status is not (Status.OK or Status.CLOSE))
            SetClosable(true);
    }

    public override void OnCloseClick()
    {
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
        Bg.Report("Avatar shop close click");
        if (!CheckDetailsChange())
        {
            Close();
            return;
        }
        SetClosable(false);
        _saveBtn.Interactable = false;
        ShowMessageView(Status.CLOSE);
    }

    /// <summary>
    /// Closes the message over the shop or, if there is none, the shop itself, without asking about unsaved changes.
    /// </summary>
    public override void OnBackButtonClick()
    {
        if (state == State.AvatarShop)
        {
            Close();
            return;
        }
        state = State.AvatarShop;
        SetClosable(true);
        UpdateSaveButton();
    }

    /// <summary>
    /// Whether the player has chosen something that isn't saved. The popup then stays open after a login, so that it can be saved.
    /// </summary>
    protected internal override bool LeaveWhenSeen() => player.user_id == _player && CheckDetailsChange();

    protected override void Init()
    {
        base.Init();
        _player = player.user_id;
        _updateMessageView.avatarShop = this;
        _userProfileImage.notifyOnImageError = true;
        _userProfileImage.SetModel(null, player.avatarId);
        _inputTextField.MaxLength = MostCharacters;
        _inputTextField.Filter = SafeText.Clean;
        _inputTextField.Text = player.nickname ?? "";
        foreach (var id in _avatarIds)
        {
            var choice = _avatarTemplate.Create<Toggle>(_avatarsContainer.Node);
            choice.SetSilently(id == player.avatarId);
            choice.Node.Find<AvatarView>(includeInactive: true)!.SetModel(null, id);
        }
        // The pictures never move again.
        _avatarsContainer.Node.Get<Layout>()!.RebuildOnce();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        state = State.AvatarShop;
        SetClosable(true);
        UpdateSaveButton();
        listeners.Add(_inputTextField.OnChange, _ => UpdateSaveButton());
        listeners.Add(_clearTextBtn.OnClick, ClearName);
        listeners.Add(_clearTextBtn.OnClick, _inputTextField.Focus);
        listeners.Add(_saveBtn.OnClick, OnSaveClick);
        listeners.Add(_fbConnectBtn.OnClick, OnFbConnectClick);
        listeners.Add(Bg.C, nameof(BgController.onDisconnected), () => _giveUp?.Invoke());
        foreach (var choice in _avatarsContainer.Node.FindAll<Toggle>())
            listeners.Add(choice.OnChange, _ => OnSelectionChange());
    }

    private bool CheckDetailsChange() =>
        NewName != ""
        && GetSelectedAvatarId() is { } selected
        && (NewName != player.nickname || selected != player.avatarId);

    private void OnSelectionChange()
    {
        _userProfileImage.SetModel(GetSelected()?.model);
        UpdateSaveButton();
    }

    private void UpdateSaveButton() => _saveBtn.Interactable = CheckDetailsChange();

    private void ClearName()
    {
        _inputTextField.Text = "";
        UpdateSaveButton();
    }

    private void SetClosable(bool value)
    {
        if (closeButton != null)
            closeButton.button.Node.Hittable = value;
    }

    private void OnSaveClick()
    {
        Bg.Report("OnSaveClick?");
        if (!CheckDetailsChange())
        {
            ShowMessageView(Status.NO_CHANGE);
            return;
        }
        _saveBtn.Interactable = false;
        SetClosable(false);
        var (before, login, selected) = (player.avatarId, player.token, GetSelected()!.model!);
        Bg.Report($"OnSaveClick:{selected.GetAvatarId()}");
        _giveUp = () => OnSaveFailed(before, login);
        player.avatarId = selected.GetAvatarId();
        player.selectedAvatarBitmap = selected.profilePicture;
        Bg.Report($"New:{player.avatarId}");
        player.selectedNickName = NewName;
        Bg.C.comms.SendAsync(BgMessages.Create<UpdateDetailsCommand>(player.selectedNickName, player.avatarId))
            .Done(
                answer =>
                {
                    _giveUp = null;
                    if (answer.GetInt(UpdateDetailsCommand.STATUS_IDX) != UpdateDetailsCommand.STATUS_OK)
                        KeepPicture(before, login);
                },
                _ => OnSaveFailed(before, login)
            );
    }

    /// <summary>Called when the request to change name and picture has failed. The player can try again.</summary>
    private void OnSaveFailed(string? avatarId, string login)
    {
        KeepPicture(avatarId, login);
        if (!isDisplayed)
            return;
        SetClosable(true);
        UpdateSaveButton();
    }

    /// <summary>
    /// Gives the player back the former picture, since the server hasn't accepted the new one. After another login, the server
    /// has already told the right one.
    /// </summary>
    private static void KeepPicture(string? avatarId, string login)
    {
        if (player.token == login)
            player.avatarId = avatarId;
    }

    private void OnFbConnectClick()
    {
        Close();
        Bg.C.facebook.LoginAndEnter();
    }
}
