/*
 * Plays sounds by name through the Sounds system of a headless stage and checks what reaches a
 * silent output. The constructor connects the three parts: failures of the scene go to a list, the
 * output takes the place of a loudspeaker, and a small book supplies the names. Time passes only
 * through Run, so calls without a Run between them fall into the same frame. Book is also the way
 * in which the other sound tests turn XML into a SoundBook.
 */
namespace Kestrune.Stage.Tests;

/// <summary>Tests how sounds and music are played by their names.</summary>
public sealed class SoundsTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<Problem> _problems = [];
    private readonly Sounds _sounds;
    private readonly SilentOutput _output = new();

    public SoundsTests()
    {
        _stage.Scene.Failed += _problems.Add;
        _sounds = _stage.Scene.System<Sounds>();
        _sounds.Output = _output;
        _sounds.Book = Book(
            """
            <sounds>
              <sound name="KNOCK" length="0.5"><noise decay="0.1"/></sound>
              <sound name="CLICK" like="KNOCK"/>
              <sound name="GREETING_*" length="1"><noise decay="0.1"/></sound>
              <sound name="EVENING" length="8" loop="true"><noise hold="8"/></sound>
              <sound name="NIGHT" length="8" loop="true"><noise hold="8"/></sound>
            </sounds>
            """
        );
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_missing_name_is_reported_once_and_ignored()
    {
        Assert.Null(_sounds.Play("NOTHING"));
        Assert.Null(_sounds.Play("NOTHING"));
        _sounds.PlayMusic("NOTHING");

        // Three requests, two for an effect and one for music, leave a single problem, so the name
        // is remembered across both kinds.
        Assert.Contains("NOTHING", Assert.Single(_problems).Error.Message);
        Assert.Empty(_output.Heard);
    }

    [Fact]
    public void A_repeated_sound_calls_back_after_its_last_time_and_pauses_do_not_count()
    {
        var ended = 0;
        _stage.Run(1);
        // Three times 0.5 s make 1.5 s. One second passes before the pause, the 5 s of the pause
        // don't count, 0.4 s more make 1.4 and the last 0.2 s pass the end.
        _sounds.Play(_sounds.Book.Find("KNOCK")!, repeat: 3, ended: () => ended++);
        _stage.Run(1);
        _stage.Scene.Pause(true);
        _stage.Run(5);
        Assert.True(_sounds.IsPlaying("KNOCK"));
        _stage.Scene.Pause(false);
        _stage.Run(0.4);
        Assert.Equal(0, ended);
        _stage.Run(0.2);
        Assert.Equal(1, ended);
        Assert.False(_sounds.IsPlaying("KNOCK"));

        var heard = Assert.Single(_output.Heard);
        Assert.Equal(("KNOCK", 3), (heard.Name, heard.Repeat));
        Assert.Equal(1, heard.Time, 0.02);
    }

    [Fact]
    public void What_several_want_in_one_frame_is_heard_once()
    {
        var first = _sounds.Play("KNOCK");
        // CLICK is made like KNOCK, so in the same frame it gets the handle that is already
        // playing. After the Run below a new frame has begun, and KNOCK is heard again.
        Assert.Same(first, _sounds.Play("CLICK"));
        _sounds.Play("GREETING_en");
        _stage.Run();
        _sounds.Play("KNOCK");
        Assert.Equal(["KNOCK", "GREETING_en", "KNOCK"], _output.Names);
    }

    [Fact]
    public void Loops_last_until_they_are_stopped_by_name_or_handle()
    {
        var first = _sounds.Loop("KNOCK")!;
        // Unlike Play, Loop gives each caller a handle of its own even within one frame, so
        // stopping the first leaves the second running. Stop by name then ends what is left under
        // that name.
        var second = _sounds.Loop("KNOCK")!;
        var other = _sounds.Loop("GREETING_en")!;
        _stage.Run(10);
        first.Stop();
        Assert.True(_sounds.IsPlaying("KNOCK"));
        _sounds.Stop("KNOCK");
        Assert.False(second.IsPlaying);
        Assert.True(other.IsPlaying);
        Assert.Equal("GREETING_en", other.Name);
    }

    [Fact]
    public void New_music_replaces_the_old_and_the_same_goes_on()
    {
        _sounds.PlayMusic("EVENING");
        _sounds.PlayMusic("EVENING");
        // Music must outlast this call, which is meant for effects alone.
        _sounds.StopEffects();
        Assert.Equal("EVENING", _sounds.MusicName);
        _sounds.PlayMusic("NIGHT");
        Assert.Equal("NIGHT", _sounds.MusicName);
        _sounds.StopMusic();
        Assert.Null(_sounds.MusicName);
        Assert.Equal(["EVENING", "NIGHT"], _output.Names);
    }

    [Fact]
    public void Long_music_is_forgotten_when_other_music_was_heard_since()
    {
        var numbers = Enumerable.Range(0, 5);
        var lines = numbers.Select(i => $"<sound name='M{i}' length='110'><noise decay='0.1'/></sound>");
        var book = Book($"<sounds>{string.Concat(lines)}</sounds>");
        // ToArray asks for each piece once and in order, and keeps the tasks. A lazy query would
        // ask again at every access and upset which piece was heard last.
        var heard = numbers.Select(Hear).ToArray();

        // The newest piece is checked first, because asking for M0 counts as hearing other music.
        Assert.Same(heard[4], Hear(4));
        Assert.NotSame(heard[0], Hear(0));

        Task<Samples> Hear(int number) => book.Find($"M{number}")!.Next();
    }

    /// <summary>
    /// The level is the square of the product: 0.5 * 0.5 = 0.25 gives 0.0625. A channel set to 3
    /// gives 4, the square of 2, so there is an upper limit.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 1)]
    [InlineData(0.5, 1, 0.25)]
    [InlineData(0.5, 0.5, 0.0625)]
    [InlineData(3, 1, 4)]
    [InlineData(0, 1, 0)]
    public void Volumes_multiply_as_they_feel(float channel, float own, float level)
    {
        var sound = _sounds.Play("KNOCK", volume: own)!;
        // The volume changes after the start, so the level has to follow a sound that is already
        // playing. Music at zero must not touch an effect.
        _sounds.Effects.Volume = channel;
        _sounds.Music.Volume = 0;
        Assert.Equal(level, sound.Level, 0.0001f);
    }

    internal static SoundBook Book(string xml) => new(new OneFile(xml));

    private sealed class OneFile(string xml) : ContentSource
    {
        /// <summary>
        /// Every name gets the same XML; the one name in List is what error messages begin with.
        /// </summary>
        public override byte[] Read(string name) => System.Text.Encoding.UTF8.GetBytes(xml);

        public override IEnumerable<string> List(string folder) => ["sounds/test.xml"];
    }
}
