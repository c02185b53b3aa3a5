namespace Kestrune.Client.Core;

/// <summary>Plays music and effects by name, if the player wants to hear them.</summary>
public class SoundController
{
    /// <summary>The number of repeats for a sound that plays until it is stopped.</summary>
    private const int Forever = int.MaxValue;

    private bool _fxSoundOn = Bg.M.localData.LoadBool(Property.Sfx, true);
    private bool _bgMusicOn = Bg.M.localData.LoadBool(Property.Music);
    private bool _fireEvent = true;

    public SoundController()
    {
        HushEffects();
        AdjustVolumes();
    }

    public event Action<bool>? onMusicSettingChange;

    public event Action<bool>? onSfxSettingChange;

    /// <summary>
    /// Raised when music or effects were turned on or off, except by <see cref="SetMusicDirect"/> and <see cref="SetSfxDirect"/>.
    /// </summary>
    public event Action? onSettingChange;

    /// <summary>The name of the music for <see cref="PlayBackgroundSound()"/>: the lobby's or that of games.</summary>
    public string curentBackgroundMusic { get; set; } = "BG_MUSIC";

    public bool isMuted => !_bgMusicOn && !_fxSoundOn;

    /// <summary>Whether the player wants music. The choice is stored.</summary>
    public bool bgMusicOn
    {
        get => _bgMusicOn;
        set
        {
            if (_bgMusicOn == value)
                return;
            _bgMusicOn = value;
            Bg.M.localData.SaveBool(Property.Music, value);
            AdjustVolumes();
            if (value)
                PlayBackgroundSound();
            else
                StopBackgroundSound();
            RaiseChange(onMusicSettingChange, value);
        }
    }

    /// <summary>
    /// Whether the player wants effects. The choice is stored. Turning them off doesn't stop sounds that this controller has
    /// started.
    /// </summary>
    public bool fxSoundOn
    {
        get => _fxSoundOn;
        set
        {
            if (_fxSoundOn == value)
                return;
            _fxSoundOn = value;
            HushEffects();
            Bg.M.localData.SaveBool(Property.Sfx, value);
            RaiseChange(onSfxSettingChange, value);
        }
    }

    private static Sounds Sounds => Scene.Current.System<Sounds>();

    /// <param name="sndName">The name of the sound.</param>
    /// <param name="repeat">
    /// How many times the sound plays; the largest number plays it until it is stopped. 0 plays it once, or not at all if there
    /// is a callback.
    /// </param>
    /// <param name="callback">
    /// Called when the sound has ended, or at once if <paramref name="repeat"/> is 0. It isn't called while effects are off.
    /// </param>
    public void PlaySfx(string sndName, int repeat = 0, Action? callback = null)
    {
        if (!_fxSoundOn)
            return;
        if (Sounds.Book.Find(sndName) is { } clip)
            PlaySfxClip(clip, repeat, callback);
        else
            Bg.ReportError($"No sound found with name:{sndName}");
    }

    public void PlaySfxClip(Sound? clip, int repeat = 0, Action? callback = null)
    {
        if (!_fxSoundOn)
            return;
        if (clip == null)
            Bg.ReportError("audio clip is null");
        else if (repeat == Forever)
            Sounds.Play(clip, Sounds.Forever);
        else if (repeat > 0 || callback == null)
            Sounds.Play(clip, Math.Max(1, repeat), ended: callback);
        else
            callback();
    }

    /// <summary>Plays the music of the present screen.</summary>
    public void PlayBackgroundSound()
    {
        if (_bgMusicOn)
            Sounds.PlayMusic(curentBackgroundMusic);
    }

    public void PlayBackgroundSound(Sound? clip)
    {
        if (_bgMusicOn && clip != null)
            Sounds.PlayMusic(clip);
    }

    public void StopBackgroundSound() => Sounds.StopMusic();

    public void StopFXSound(string name) => Sounds.Stop(name);

    public void StopFXSound() => Sounds.StopEffects();

    public void SetMusicDirect(bool value) => Quietly(() => bgMusicOn = value);

    public void SetSfxDirect(bool value) => Quietly(() => fxSoundOn = value);

    public void MuteAll() => SetAll(false);

    public void UnmuteAll() => SetAll(true);

    private void SetAll(bool isOn)
    {
        SetMusicDirect(isOn);
        SetSfxDirect(isOn);
    }

    /// <summary>Applies the volumes of music and effects. Music that is on without a volume gets the usual one.</summary>
    private void AdjustVolumes()
    {
        if (_bgMusicOn && StateController.Instance is { } wishes && wishes.GetMusicSetting() == 0)
            wishes.SaveMusic(BgSoundsController.Usual);
        SoundsController.Instance?.AdjustMusicAndSFX();
    }

    private void HushEffects()
    {
        Sounds.Effects.Hushed = !_fxSoundOn;
        SoundsController.Instance?.ChannelOnOff(music_channel: false, _fxSoundOn);
    }

    /// <summary>Changes a setting without telling listeners.</summary>
    private void Quietly(Action change)
    {
        _fireEvent = false;
        change();
        _fireEvent = true;
    }

    private void RaiseChange(Action<bool>? listeners, bool value)
    {
        if (!_fireEvent)
            return;
        listeners?.Invoke(value);
        onSettingChange?.Invoke();
    }
}
