/*
 * Checks sound recipes from their XML to their finished samples. Small books made by
 * SoundsTests.Book show how errors are reported and whether instruments hit their pitch, while the
 * shipped book is rendered take by take and searched for silence, overload and clicks. The helpers
 * at the end read samples as pairs of left and right values and look at the left one, so an index
 * moves by two for each frame.
 */
namespace Kestrune.Stage.Tests;

/// <summary>Tests the recipes from which sounds are made, and all sounds that are shipped.</summary>
public sealed class RecipeTests
{
    /// <summary>
    /// A name with a star stands for a family of sounds, and Find needs a full name, so \"en\"
    /// takes the place of the star.
    /// </summary>
    public static TheoryData<string> Shipped => new(SoundBook.Shipped.Names.Select(n => n.Replace("*", "en")));

    [Theory]
    [InlineData("""<sound name="BAD" length="1"><tone pitch="A4" wobble="3"/></sound>""", "wobble")]
    [InlineData("""<sound name="BAD" length="1"><tone pitch="H4"/></sound>""", "H4")]
    [InlineData("""<sound name="BAD" length="1"><tone/></sound>""", "pitch")]
    [InlineData("""<sound name="BAD" length="1"><noise low="620~3"/></sound>""", "620~3%")]
    [InlineData("""<sound name="BAD"><noise decay="1"/></sound>""", "length")]
    [InlineData("""<sound name="BAD" length="1"><hum/></sound>""", "hum")]
    [InlineData("""<sound name="BAD" length="1"/>""", "empty")]
    [InlineData("""<sound name="GOOD" length="1"><noise decay="1"/></sound>""", "two sounds")]
    [InlineData("""<sound name="BAD"><tune tempo="60"><line instrument="lute">A4</line></tune></sound>""", "lute")]
    [InlineData(
        """<sound name="BAD"><tune tempo="60"><line instrument="flute">A4:3 | B4:4</line></tune></sound>""",
        "bar 1"
    )]
    [InlineData("""<sound name="BAD"><tune tempo="60"><part name="a" chords="Dm7 | X7"/></tune></sound>""", "X7")]
    [InlineData("""<sound name="BAD" like="WORSE"/>""", "WORSE")]
    [InlineData("""<music name="BAD"/>""", "music")]
    public void A_wrong_recipe_is_named_with_its_line_and_the_others_remain(string wrong, string about)
    {
        // The wrong recipe must stay on the fourth line of this text, because the expected message
        // begins with that number. GOOD stands before it, so a second GOOD is the one that gets
        // refused.
        var book = SoundsTests.Book(
            $"""
            <sounds>
              <instrument name="flute"><tone/></instrument>
              <sound name="GOOD" length="1"><noise decay="1"/></sound>
              {wrong}
            </sounds>
            """
        );

        var message = Assert.Single(book.Errors).Message;
        Assert.StartsWith("sounds/test.xml:4: ", message);
        Assert.Contains(about, message);
        Assert.NotNull(book.Find("GOOD"));
        Assert.Null(book.Find("BAD"));
    }

    [Theory]
    [InlineData("<tone/>")]
    [InlineData("""<struck modes="1 3.9" levels="1 0.2" rings="2 1"/>""")]
    [InlineData("""<pluck ring="2" soft="0.4"/>""")]
    public async Task Instruments_play_in_tune(string layer)
    {
        var book = SoundsTests.Book(
            $"""
            <sounds>
              <instrument name="it">{layer}</instrument>
              <sound name="LOW" length="2"><tune tempo="30"><line instrument="it">A2</line></tune></sound>
              <sound name="HIGH" length="2"><tune tempo="30"><line instrument="it">A5</line></tune></sound>
            </sounds>
            """
        );
        // A2 is 110 Hz and A5 is 880 Hz, three octaves higher. The right pitch must be stronger
        // than its neighbours one percent away, about a sixth of a semitone, so a slightly detuned
        // instrument fails.
        foreach (var (name, hertz) in new[] { ("LOW", 110.0), ("HIGH", 880.0) })
        {
            var samples = await book.Find(name)!.Render(0);
            Assert.True(Strength(samples, hertz) > Strength(samples, hertz * 1.01));
            Assert.True(Strength(samples, hertz) > Strength(samples, hertz / 1.01));
        }
    }

    [Fact]
    public void Shipped_recipes_are_free_of_errors() => Assert.Empty(SoundBook.Shipped.Errors);

    [Theory]
    [MemberData(nameof(Shipped))]
    public async Task A_shipped_sound_is_heard_stays_below_full_scale_and_ends_without_a_click(string name)
    {
        var sound = SoundBook.Shipped.Find(name)!;
        for (var take = 0; take < sound.Takes; take++)
        {
            var values = (await sound.Render(take)).Values;
            // Values are widened to int first, because Math.Abs throws for the lowest short,
            // -32768.
            Assert.InRange(values.Max(v => Math.Abs((int)v)), 1000, 24000);
            // A seamless sound goes from its last frame straight to its first, so that step may be
            // at most 1.5 times the largest one nearby. Any other sound must have faded below 40
            // in its last 100 frames.
            if (sound.IsSeamless)
                Assert.InRange(Jump(values, values.Length - 2, 0), 0, 1.5 * LargestJumpNear(values, 0.05));
            else
                Assert.True(values[^200..].All(v => Math.Abs((int)v) < 40));
        }
    }

    private static int Jump(short[] values, int from, int to) => Math.Abs(values[to] - values[from]);

    /// <summary>The largest step between neighbouring samples near the beginning and the end of a sound.</summary>
    private static int LargestJumpNear(short[] values, double seconds)
    {
        // With F frames in the given time, i runs from 1 to F - 1. For i = 1 it compares values 0
        // and 2 at the beginning, and the last two left values at the end. The sound must have at
        // least F frames, or the indices fall below zero.
        var reach = 2 * (int)(seconds * Samples.Rate);
        return Enumerable
            .Range(1, reach / 2 - 1)
            .Max(i =>
                Math.Max(Jump(values, 2 * i - 2, 2 * i), Jump(values, values.Length - 2 * i - 2, values.Length - 2 * i))
            );
    }

    /// <summary>The strength of one frequency in the second half of a sound.</summary>
    private static double Strength(Samples samples, double hertz)
    {
        // Sums the left side against a cosine and a sine of the frequency, so the result doesn't
        // depend on the phase. It is squared and not divided by the length, so it only compares
        // frequencies within the same samples. Starting at the middle leaves out the attack.
        double real = 0;
        double imaginary = 0;
        for (var i = samples.Frames / 2; i < samples.Frames; i++)
        {
            var (sin, cos) = Math.SinCos(2 * Math.PI * hertz * i / Samples.Rate);
            real += samples.Values[2 * i] * cos;
            imaginary += samples.Values[2 * i] * sin;
        }
        return real * real + imaginary * imaginary;
    }
}
