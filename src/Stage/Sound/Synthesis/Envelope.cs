using System.Numerics;

namespace Kestrune.Stage;

/// <summary>
/// The volume of a layer over time. It rises during the attack and falls by 60 dB during the decay. After the hold, or after the
/// end of the note, it also falls by 60 dB during the release.
/// </summary>
internal sealed class Envelope
{
    private readonly Vague _attack;
    private readonly Vague _hold;
    private readonly Vague _decay;
    private readonly Vague _release;

    public Envelope(Attributes attributes, double attack)
    {
        _attack = attributes.Number("attack", attack);
        _hold = attributes.Number("hold", 0);
        _decay = attributes.Number("decay", 0);
        _release = attributes.Number("release", 0.15);
    }

    public Shape For(Note note, Random random)
    {
        var hold = _hold.Pick(random);
        return new Shape(
            _attack.Pick(random),
            hold > 0 ? hold : note.Length,
            _decay.Pick(random),
            _release.Pick(random)
        );
    }

    /// <summary>The envelope of one note, with all random numbers picked.</summary>
    public readonly record struct Shape(double Attack, double Hold, double Decay, double Release)
    {
        /// <summary>The factor by which a layer outlasts its decay or release, so that its end isn't heard as a cut.</summary>
        private const double Overrun = 1.3;

        /// <summary>The seconds until the layer is silent.</summary>
        public double Length =>
            Math.Min(
                Decay > 0 ? Attack + Decay * Overrun : double.PositiveInfinity,
                Hold > 0 ? Hold + Release * Overrun : double.PositiveInfinity
            );

        public void Apply(Span<float> samples)
        {
            var attack = (int)(Attack * Samples.Rate);
            for (var i = 0; i < Math.Min(attack, samples.Length); i++)
                samples[i] *= (float)(0.5 - 0.5 * Math.Cos(Math.PI * i / attack));
            var hold = Hold > 0 ? Math.Min((int)(Hold * Samples.Rate), samples.Length) : samples.Length;
            var decay = FactorOf(Decay);
            Fade(samples[..hold], 1, decay);
            Fade(samples[hold..], Math.Pow(decay, hold), decay * FactorOf(Release));
        }

        /// <summary>Multiplies the samples by a level that shrinks by the same factor after each of them.</summary>
        private static void Fade(Span<float> samples, double level, double factor)
        {
            // As many samples at once as the processor can compute, which is faster than one by one.
            var levels = new float[Vector<float>.Count];
            for (var i = 0; i < levels.Length; i++)
                levels[i] = (float)Math.Pow(factor, i);
            var fall = Math.Pow(factor, levels.Length);
            for (; samples.Length >= levels.Length; samples = samples[levels.Length..], level *= fall)
                (new Vector<float>(samples) * new Vector<float>(levels) * (float)level).CopyTo(samples);
            for (var i = 0; i < samples.Length; i++)
                samples[i] *= (float)level * levels[i];
        }

        private static double FactorOf(double seconds) => seconds > 0 ? Math.Pow(10, -3 / (seconds * Samples.Rate)) : 1;
    }
}
