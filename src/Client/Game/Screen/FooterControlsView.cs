using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>The buttons with which a player leaves the game, chats, and changes the settings and the sound.</summary>
public class FooterControlsView : BgViewBehaviour
{
    [FromView]
    private readonly Button _resignButton = null!;

    [FromView]
    private readonly Button _backToLobbyBtn = null!;

    [FromView]
    private readonly Button _settingBtn = null!;

    [FromView]
    private readonly Button _chatButton = null!;

    [FromView]
    private readonly Button _disableChatBtn = null!;

    [FromView]
    private readonly Button _enableChatBtn = null!;

    [FromView]
    private readonly ToggleButton _muteBtn = null!;

    /// <summary>The sounds that the mute switch turns off and on again: both kinds, unless only one of them was on.</summary>
    public enum AudioState
    {
        Sfx = 0,
        Music = 1,
        All = 2,
    }

    private static GameModel game => Bg.M.game;

    /// <summary>
    /// What the mute button turns off and on again. It is stored, since both kinds of sounds are off while the player goes on to
    /// the next game or starts the program anew.
    /// </summary>
    private static AudioState _audioState
    {
        get => (AudioState)Bg.M.localData.LoadInt(Property.MutedSounds, (int)AudioState.All);
        set => Bg.M.localData.SaveInt(Property.MutedSounds, (int)value);
    }

    private static SoundController sound => Bg.C.sound;

    /// <summary>Sets whether the player can click the button to leave the game, which looks the same in both cases.</summary>
    public void SetResignInteractable(bool value) => _resignButton.Node.Hittable = value;

    /// <summary>
    /// Whether one of the buttons that also work while a lesson explains something lies at the given point of the scene.
    /// </summary>
    public bool IsOpenInLessons(SKPoint place) =>
        new[] { _resignButton.Node, _settingBtn.Node, _muteBtn.Node }.Any(button => button.WorldBounds.Contains(place));

    public void LeaveGame()
    {
        if (game.isWatchGame)
            OnBackToLobbyClick();
        else if (Bg.C.game.gameEnded)
        {
            // The next game of the tournament would otherwise begin while the player is somewhere else.
            if (!Bg.M.gameCollection.tableType.IsTournament() || Bg.M.tournament.activeRound?.roundState != "B")
                Bg.V.ShowLobby();
        }
        else if (_resignButton.Node.Hittable)
            OnQuitGameClick();
    }

    /// <summary>
    /// Asks the player whether to leave the game. Except in knock-out tournaments, the server is asked first what this would
    /// cost.
    /// </summary>
    public void OnQuitGameClick()
    {
        SetResignInteractable(false);
        if (Bg.M.gameCollection.IsRegularTournament)
        {
            var popup = ExitGamePopup.Create(0, 0, 0);
            popup.OnClosed(() => SetResignInteractable(true));
            Bg.C.popups.ShowPopup(popup, true, true);
            return;
        }
        if (!Bg.M.player.CheckUserIsLoggedIn(nameof(OnQuitGameClick)))
        {
            SetResignInteractable(true);
            return;
        }
        // An answer that doesn't come must not keep the player at the table.
        Bg.C.comms.SendAsync(BgMessages.Create<QuitGameAmountCommand>())
            .Catch(error =>
            {
                SetResignInteractable(true);
                // The server may not know the game. The player then leaves the board.
                if (error is RejectedException)
                    ReconnectGameCommand.Ask(game.gameId);
            });
    }

    public void OnBackToLobbyClick()
    {
        Bg.C.comms.Send(BgMessages.Create<WatchCommand>(game.gameId, 0));
        // Only a player who waits for the other games can watch them.
        Bg.V.ShowTournamentPyramid(true).Done();
    }

    public void OnSettingsClick() => Bg.C.popups.ShowPopup(SettingsPopupNew.Create(), true, true);

    protected override void OnAdded()
    {
        base.OnAdded();
        _resignButton.Node.Active = !game.isWatchGame;
        _backToLobbyBtn.Node.Active = game.isWatchGame;
        listeners.Add(_resignButton.OnClick, OnQuitGameClick);
        listeners.Add(_backToLobbyBtn.OnClick, OnBackToLobbyClick);
        listeners.Add(_settingBtn.OnClick, OnSettingsClick);
        listeners.Add(_chatButton.OnClick, () => Bg.V.game?.chat.ShowChatMenu());
        // A press on the button closes the open chat; the click that follows would open it again.
        _chatButton.Node.Hittable = true;
        if (Node.FindAbove<GameView>()?.chat is { } chat)
            listeners.Add<bool>(
                chat,
                nameof(SliderView.onSliderStateChange),
                isOpen => _chatButton.Node.Hittable = !isOpen
            );
        listeners.Add(_enableChatBtn.OnClick, Bg.C.chat.EnableChat);
        listeners.Add(_disableChatBtn.OnClick, Bg.C.chat.DisableChat);
        listeners.Add<bool>(Bg.M.chat, nameof(ChatModel.onChatStateChange), _ => UpdateChatState());
        UpdateChatState();
        OnSoundSettingsChange();
        listeners.Add(_muteBtn.onValueChanged, OnMuteButtonChange);
        listeners.Add(sound, nameof(SoundController.onSettingChange), OnSoundSettingsChange);
        if (!Bg.C.game.CanUseChat())
            _chatButton.Interactable = _disableChatBtn.Interactable = false;
    }

    private void UpdateChatState()
    {
        var isEnabled = Bg.M.chat.chatEnabled || game.isWatchGame;
        _disableChatBtn.Node.Active = isEnabled;
        _enableChatBtn.Node.Active = !isEnabled;
        _disableChatBtn.Interactable = !game.isWatchGame;
        _chatButton.Interactable = isEnabled && !game.isWatchGame;
    }

    private static AudioState ResolveAudioState() =>
        sound.fxSoundOn == sound.bgMusicOn ? AudioState.All
        : sound.fxSoundOn ? AudioState.Sfx
        : AudioState.Music;

    private void OnSoundSettingsChange()
    {
        if (!sound.isMuted)
            _audioState = ResolveAudioState();
        _muteBtn.SetValueDirect(sound.isMuted);
    }

    private void OnMuteButtonChange(bool isMuted)
    {
        if (_audioState == AudioState.Music)
            sound.SetMusicDirect(!isMuted);
        else if (_audioState == AudioState.Sfx)
            sound.SetSfxDirect(!isMuted);
        else if (isMuted)
            sound.MuteAll();
        else
            sound.UnmuteAll();
    }
}
