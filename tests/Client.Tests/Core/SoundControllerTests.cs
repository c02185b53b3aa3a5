namespace Kestrune.Client.Tests;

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
        Assert.Equal(["music True", "any"], _log);

        sound.SetMusicDirect(false);
        sound.SetSfxDirect(false);
        Assert.Null(Sounds.MusicName);
        Assert.True(sound.isMuted);
        Assert.True(new SoundController().isMuted);
        Assert.Equal(2, _log.Count);
    }

    [Fact]
    public void An_effect_is_repeated_as_often_as_asked_unless_effects_are_off()
    {
        var sound = Bg.C.sound;
        var length = Sounds.Book.Find("BUTTON_DOWN")!.Length;
        sound.PlaySfx("BUTTON_DOWN", 3, () => _log.Add("over"));
        _client.Run(2.5 * length);
        Assert.Empty(_log);
        _client.Run(length);
        Assert.Equal(["over"], _log);

        sound.fxSoundOn = false;
        sound.PlaySfx("BUTTON_DOWN");
        Assert.False(Sounds.IsPlaying("BUTTON_DOWN"));
        // Buttons and animations play their own sounds, and are silent too.
        Assert.Equal(0, Sounds.Play("BUTTON_DOWN")!.Level);
    }
}
