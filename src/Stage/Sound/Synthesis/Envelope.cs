namespace Kestrune.Stage;

/// <summary>
/// How a layer comes and goes. It rises within the attack, dies away by 60 dB in the time of its decay, and from the end
/// of its hold, or of the note, by 60 dB in that of its release.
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

    /// <summary>An envelope with its numbers settled, for one note.</summary>
    public readonly record struct Shape(double Attack, double Hold, double Decay, double Release)
    {
        /// <summary>A little past the 60 dB, so that the cut isn't heard.</summary>
        private const double Rest = 1.3;

        /// <summary>Seconds until nothing is left of it.</summary>
        public double Length =>
            Math.Min(
                Decay > 0 ? Attack + Decay * Rest : double.PositiveInfinity,
                Hold > 0 ? Hold + Release * Rest : double.PositiveInfinity
            );

        public void Apply(Span<float> samples)
        {
            var attack = (int)(Attack * Samples.Rate);
            var hold = Hold > 0 ? (int)(Hold * Samples.Rate) : int.MaxValue;
            var decay = FactorOf(Decay);
            var release = decay * FactorOf(Release);
            var level = 1.0;
            for (var i = 0; i < samples.Length; i++)
            {
                var rise = i < attack ? 0.5 - 0.5 * Math.Cos(Math.PI * i / attack) : 1;
                samples[i] *= (float)(level * rise);
                level *= i < hold ? decay : release;
            }
        }

        private static double FactorOf(double seconds) => seconds > 0 ? Math.Pow(10, -3 / (seconds * Samples.Rate)) : 1;
    }
}
