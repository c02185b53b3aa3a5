/*
 * Mixes a looping tone into sample blocks and judges them by their peaks. Sounds sends its starts,
 * changes and pauses to MixedOutput, which hands them to a real Mixer. Time in the mix moves on
 * only when a test calls Mix, so every call, even one whose result is dropped, shifts what the
 * next one hears.
 */
namespace Kestrune.Stage.Tests;

/// <summary>Tests how several sounds become one, with their fades, pauses and sides.</summary>
public sealed class MixerTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly Sounds _sounds;
    private readonly MixedOutput _output = new();

    public MixerTests()
    {
        _sounds = _stage.Scene.System<Sounds>();
        _sounds.Output = _output;
        _sounds.Book = SoundsTests.Book(
            """
            <sounds>
              <sound name="TONE" length="1" loop="true" loudness="-9">
                <tone pitch="441" hold="1" release="0.001"/>
              </sound>
            </sounds>
            """
        );
        // The samples are made before any test begins, since the output passes the task from
        // Next() to the mixer without waiting for it.
        _sounds.Book.Find("TONE")!.Prepare().Wait();
    }

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void A_stop_fades_evenly_to_silence()
    {
        var sound = _sounds.Loop("TONE")!;
        var full = Peak(_output.Mix(0.1));
        sound.Stop(fade: 0.4);

        // After 0.2 of 0.4 s an even fade stands at half: 0.5 + 0.25 gives the 0.75 on the left.
        // Only the last 400 values count, which are 200 frames of two sides.
        Assert.Equal(0.75 * full, Peak(_output.Mix(0.2)[^400..]) + 0.25 * full, 0.02 * full);
        _output.Mix(0.2);
        Assert.Equal(0, Peak(_output.Mix(0.1)));
    }

    [Fact]
    public void A_pause_holds_every_sound_where_it_is()
    {
        _sounds.Loop("TONE");
        _output.Mix(0.1);
        _stage.Scene.Pause(true);
        // This block isn't measured; only the one after it has to be wholly silent.
        _output.Mix(0.1);
        Assert.Equal(0, Peak(_output.Mix(0.1)));
        _stage.Scene.Pause(false);
        Assert.True(Peak(_output.Mix(0.1)) > 0.1);
    }

    [Fact]
    public void It_is_silent_while_nothing_is_heard()
    {
        Assert.True(_output.IsSilent);
        var loop = _sounds.Loop("TONE")!;
        _sounds.Play("TONE");
        _output.Mix(0.1);
        Assert.False(_output.IsSilent);

        _sounds.Effects.Volume = 0;
        _output.Mix(0.5);
        Assert.True(_output.IsSilent);
        _sounds.Effects.Volume = 1;
        Assert.True(Peak(_output.Mix(0.5)) > 0.1);
        // By the end of the next block 1.2 s have been mixed, more than the one second of TONE, so
        // the sound played once is over and only the loop needs a stop.
        loop.Stop();
        _output.Mix(0.1);
        Assert.True(_output.IsSilent);
    }

    [Fact]
    public void Many_sounds_at_once_stay_below_full_scale()
    {
        for (var i = 0; i < 12; i++)
            _sounds.Loop("TONE");
        // One tone alone peaks above 0.1, so twelve simply added would pass 1. The lower bound
        // shows that the mix stays loud all the same.
        Assert.InRange(Peak(_output.Mix(0.5)), 0.7, 0.91);
    }

    private static double Peak(IEnumerable<float> samples) => samples.Max(Math.Abs);

    /// <summary>A loudspeaker whose samples the test takes itself.</summary>
    private sealed class MixedOutput : ISoundOutput
    {
        private readonly Mixer _mixer = new();

        public bool IsSilent => _mixer.IsSilent;

        public float[] Mix(double seconds)
        {
            // The cast comes before the doubling, so the length is always even and left and right
            // values stay in pairs.
            var mixed = new float[2 * (int)(seconds * Samples.Rate)];
            _mixer.Mix(mixed);
            return mixed;
        }

        public void Start(PlayingSound sound, double fade) => _mixer.Start(sound, sound.Sound.Next(), fade);

        public void Change(PlayingSound sound, double fade) => _mixer.Change(sound, fade);

        public void Pause(bool paused) => _mixer.Pause(paused);

        public void Dispose() { }
    }
}
