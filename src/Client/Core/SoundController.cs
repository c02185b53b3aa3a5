namespace Kestrune.Client.Core;

/// <summary>Plays music and effects by name, as far as the player wants to hear them.</summary>
public class SoundController
{
    private static Sounds Sounds => Scene.Current.System<Sounds>();

    /// <summary>Name of the music that belongs to the present screen.</summary>
    public string curentBackgroundMusic { get; set; } = "BG_MUSIC";

    public bool fxSoundOn { get; set; } = true;

    public bool bgMusicOn { get; set; }

    /// <param name="sndName">Name of the sound.</param>
    /// <param name="repeat">0 plays it once, the largest number without end.</param>
    /// <param name="callback">Called when the last repetition has ended.</param>
    public void PlaySfx(string sndName, int repeat = 0, Action? callback = null)
    {
        if (fxSoundOn)
            Sounds.Play(sndName, Math.Max(1, repeat), ended: callback);
    }

    public void StopFXSound(string name) => Sounds.Stop(name);

    public void PlayBackgroundSound()
    {
        if (bgMusicOn)
            Sounds.PlayMusic(curentBackgroundMusic);
    }

    public void StopBackgroundSound() => Sounds.StopMusic();
}
