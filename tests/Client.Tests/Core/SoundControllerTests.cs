/*
 * Checks the switches for music and effects, their volumes, and which sounds obey them. Bg.C.sound
 * holds the player's wishes, the scene's Sounds system plays music and effects, and
 * SoundsController looks after the audio sources of banners and clips. The tests change a wish
 * through the first and look for its effect in the other two; _log collects events and callbacks.
 */
using Kestrune.Client.Debug;

namespace Kestrune.Client.Tests;

/// <summary>The player's settings for music and effects, and what they apply to.</summary>
public sealed class SoundControllerTests : IDisposable
{
    private readonly ClientStage _client = new(hasTexts: false);
    private readonly List<string> _log = [];

    public void Dispose() => _client.Dispose();

    private Sounds Sounds => _client.Stage.Scene.System<Sounds>();

    [Fact]
    public void Music_waits_for_the_players_wish_and_the_wish_is_kept()
    {
        var sound = Bg.C.sound;
        sound.onMusicSettingChange += on => _log.Add($"music {on}");
        sound.onSettingChange += () => _log.Add("any");
        sound.PlayBackgroundSound();
        Assert.Null(Sounds.MusicName);

        sound.bgMusicOn = true;
        sound.bgMusicOn = true;
        Assert.Equal("BG_MUSIC", Sounds.MusicName);
        // Setting the same wish twice tells it once.
        Assert.Equal(["music True", "any"], _log);

        sound.SetMusicDirect(false);
        sound.SetSfxDirect(false);
        Assert.Null(Sounds.MusicName);
        Assert.True(sound.isMuted);
        // A new controller starts out muted too, so the wishes outlive the controller that took
        // them.
        Assert.True(new SoundController().isMuted);
        // The direct setters tell no event, so the log still has its two entries.
        Assert.Equal(2, _log.Count);
    }

    [Fact]
    public void An_effect_is_repeated_as_often_as_asked_unless_effects_are_off()
    {
        var sound = Bg.C.sound;
        var length = Sounds.Book.Find("BUTTON_DOWN")!.Length;
        sound.PlaySfx("BUTTON_DOWN", 3, () => _log.Add("over"));
        // Three rounds last 3 lengths: after 2.5 the callback is still due, after 3.5 it has come.
        _client.Run(2.5 * length);
        Assert.Empty(_log);
        _client.Run(length);
        Assert.Equal(["over"], _log);

        sound.fxSoundOn = false;
        sound.PlaySfx("BUTTON_DOWN");
        Assert.False(Sounds.IsPlaying("BUTTON_DOWN"));
        // Buttons and animations play their sounds without the controller, and must be silent, too.
        Assert.Equal(0, Sounds.Play("BUTTON_DOWN")!.Level);
    }

    [Fact]
    public void All_that_is_heard_is_as_loud_as_the_player_has_set_it()
    {
        Bg.C.sound.bgMusicOn = true;
        Assert.Equal((1, 1), (Sounds.Music.Volume, Sounds.Effects.Volume));
        // A setting of 60 is the normal loudness 1, so 30 gives 0.5 and 120 gives 2.
        GeneralTester.SetVolumes(music: 30, effects: 120);
        Assert.Equal((0.5f, 2), (Sounds.Music.Volume, Sounds.Effects.Volume));
        GeneralTester.SetVolumes(music: 0, effects: 60);
        Assert.Equal((0, 1), (Sounds.Music.Volume, Sounds.Effects.Volume));
        // Music that the player switches on again is heard, although its volume was set to 0.
        Bg.C.sound.bgMusicOn = false;
        Bg.C.sound.bgMusicOn = true;
        Assert.Equal(1, Sounds.Music.Volume);
    }

    [Fact]
    public void What_banners_bring_along_obeys_the_player_too()
    {
        var (sounds, coin) = (SoundsController.Instance!, BgAssetsCollection.shipped.Sounds.Find("COIN"));
        Bg.C.sound.fxSoundOn = false;
        var banner = new Node("SFX", _client.Stage.Root).Add<AudioSource>();
        (banner.clip, banner.loop) = (coin, true);
        sounds.AddIMSBannerAudioSource(banner);
        banner.Play();
        // The banner's source asks to play while effects are off, and must not start.
        Assert.False(banner.isPlaying);
        Bg.C.sound.fxSoundOn = true;
        banner.Play();
        Assert.Equal((true, 0.6f), (banner.isPlaying, banner.volume));

        // Only five clips play at once; another one takes the last one's place.
        AudioSource[] places = [.. Enumerable.Range(0, 6).Select(_ => sounds.PlayClip(coin, loop: true))];
        Assert.Equal(5, places.Distinct().Count());
        Assert.Same(places[4], places[5]);
        sounds.ChangeVolume(music_channel: false, 0);
        // Volume 0 only mutes the sources; switching the effects off, as below, stops them.
        Assert.All(places.Append(banner), place => Assert.True(place.mute));
        Bg.C.sound.fxSoundOn = false;
        Assert.All(places.Append(banner), place => Assert.False(place.isPlaying));
    }
}
