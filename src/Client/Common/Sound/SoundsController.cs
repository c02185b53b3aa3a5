namespace Kestrune.Client.Common;

/// <summary>Plays effects, music and the sounds of banners, with the volumes that the player has chosen.</summary>
public abstract class SoundsController : Component
{
    private const int Effects = 5;

    private readonly List<AudioSource> _effects = [];

    /// <summary>The sounds controller of the scene; null when there is none.</summary>
    public static SoundsController? Instance => Scene.CurrentOrNull?.Single<SoundsController>();

    public Action<float>? OnSFXVolumeChanged { get; set; }

    public List<AudioSource> m_aux_audio_sources { get; } = [];

    protected bool m_sfx_channels_on { get; private set; } = true;

    protected AudioSource m_BG_Music_Source { get; private set; } = null!;

    protected Sound? m_music { get; private set; }

    /// <summary>The volume with which an effect begins.</summary>
    protected virtual float EffectVolume => Wish(music: false);

    private static float Wish(bool music) =>
        (music ? StateController.Instance?.GetMusicSetting() : StateController.Instance?.GetSFXSetting()) ?? 0;

    /// <summary>Plays a sound as an effect. When too many effects play at once, one of them is cut off.</summary>
    public AudioSource PlayClip(Sound? clip, bool loop)
    {
        var source = _effects.Find(source => !source.isPlaying) ?? _effects[^1];
        Play(source, clip, loop);
        source.volume = EffectVolume;
        return source;
    }

    public static void StopClip(AudioSource? source)
    {
        source?.Stop();
        source?.clip = null;
    }

    public static void PlayMusic(AudioSource source, Sound? clip, bool loop) => Play(source, clip, loop);

    public void CleanAllSFXChannels() => _effects.ForEach(source => source.clip = null);

    public void SetBGMusic(Sound? clip)
    {
        if (clip == null)
            m_BG_Music_Source.Stop();
        m_music = clip;
    }

    public void PlayBGMusic(bool stop)
    {
        if (stop)
            m_BG_Music_Source.Stop();
        else if (!m_BG_Music_Source.isPlaying)
            PlayMusic(m_BG_Music_Source, m_music, loop: true);
    }

    /// <summary>Changes the volume of the music or the effects. With 0, they can't be heard.</summary>
    public virtual void ChangeVolume(bool music_channel, float new_volume)
    {
        foreach (var source in music_channel ? [m_BG_Music_Source] : AllEffects())
            (source.volume, source.mute) = (new_volume, new_volume == 0);
    }

    public void ChannelOnOff(bool music_channel, bool channel_on)
    {
        if (!music_channel)
        {
            HandleSFX(channel_on);
            return;
        }
        m_BG_Music_Source.mute = !channel_on;
        PlayBGMusic(stop: !channel_on);
    }

    /// <summary>Applies the volumes that the player has chosen.</summary>
    public virtual void AdjustMusicAndSFX()
    {
        ChangeVolume(music_channel: true, Wish(music: true));
        ChangeVolume(music_channel: false, Wish(music: false));
    }

    public virtual void AdjustSFX(float value)
    {
        _effects.ForEach(source => source.volume = value);
        OnSFXVolumeChanged?.Invoke(1);
    }

    public virtual void HandleSFX(bool channel_on)
    {
        m_sfx_channels_on = channel_on;
        foreach (var source in AllEffects())
            source.Enabled = channel_on;
        OnSFXVolumeChanged?.Invoke(channel_on.ToInt());
    }

    /// <summary>Adds the sound of a banner, which has the volume of effects and is turned off with them.</summary>
    public void AddIMSBannerAudioSource(AudioSource source)
    {
        m_aux_audio_sources.Add(source);
        source.volume = EffectVolume;
        source.Enabled = m_sfx_channels_on;
    }

    public void RemoveIMSBannerAudioSource(AudioSource source) => m_aux_audio_sources.Remove(source);

    protected override void OnCreate()
    {
        if (Instance == null)
            Scene.SetSingle(this);
        for (var i = 0; i < Effects; i++)
            _effects.Add(Node.Add<AudioSource>());
        m_BG_Music_Source = Node.Add<AudioSource>();
    }

    private static void Play(AudioSource source, Sound? clip, bool loop)
    {
        (source.clip, source.loop) = (clip, loop);
        if (clip != null && !source.mute)
            source.Play();
    }

    private IEnumerable<AudioSource> AllEffects() => _effects.Concat(m_aux_audio_sources);
}
