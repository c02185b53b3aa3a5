namespace Kestrune.Stage;

/// <summary>
/// A solid object that is struck: wood, bone, glass, a bar, a bell. Each of its modes rings at a multiple of the pitch and dies
/// away in its own time. The longer the contact with the striker, the softer the sound.
/// </summary>
internal sealed class StruckLayer : SourceLayer
{
    /// <summary>
    /// The pitch in hertz at which an instrument rings as long as its recipe says. Higher notes ring shorter, lower ones longer.
    /// </summary>
    private const double Middle = 440;

    private const double LongestContact = 0.1;

    private readonly Vague[] _modes;
    private readonly Vague[] _levels;
    private readonly Vague[] _decays;
    private readonly Vague _contact;
    private readonly bool _isInstrument;

    public StruckLayer(Attributes attributes)
        : base(attributes)
    {
        _modes = attributes.Numbers("modes") ?? [new Vague(1)];
        _levels = attributes.Numbers("levels") ?? [.. _modes.Select(_ => new Vague(1))];
        _decays = attributes.Numbers("rings") ?? throw attributes.Wrong("<struck> needs the attribute 'rings'");
        _contact = attributes.Number("contact", 0.0005);
        _isInstrument = attributes.Text("pitch") == null;
        if (_levels.Length != _modes.Length || _decays.Length != _modes.Length)
            throw attributes.Wrong("<struck> needs as many 'levels' and 'rings' as 'modes'");
    }

    protected override double RingOf(double pitch) => 1.2 * _decays.Max(d => d.Value * (1 + d.Spread)) * Shorter(pitch);

    protected override void Fill(Span<float> samples, double pitch, Random random)
    {
        var blow = Blow(_contact.Pick(random));
        for (var n = 0; n < _modes.Length; n++)
        {
            var hertz = pitch * _modes[n].Pick(random);
            var level = _levels[n].Pick(random);
            var ring = _decays[n].Pick(random) * Shorter(pitch);
            // Neighbouring modes have opposite signs, so that the first moment doesn't become a high peak.
            if (hertz < Samples.Rate * 0.45)
                Ring(samples, blow, hertz, n % 2 == 0 ? level : -level, ring);
        }
    }

    private double Shorter(double pitch) => _isInstrument ? Math.Sqrt(Middle / pitch) : 1;

    private static void Ring(Span<float> samples, ReadOnlySpan<double> blow, double hertz, double level, double ring)
    {
        var turn = 2 * Math.PI * hertz / Samples.Rate;
        var loss = Math.Pow(10, -3 / (ring * Samples.Rate));
        var a = 2 * loss * Math.Cos(turn);
        var b = loss * loss;
        var gain = level * Math.Sin(turn);
        double last = 0;
        double before = 0;
        for (var i = 0; i < samples.Length; i++)
        {
            var now = a * last - b * before + (i < blow.Length ? blow[i] * gain : 0);
            before = last;
            last = now;
            samples[i] += (float)now;
        }
    }

    /// <summary>The striker's force for each sample of the contact; together they add up to 1.</summary>
    private static double[] Blow(double seconds)
    {
        var blow = new double[Math.Max(1, (int)(Math.Min(seconds, LongestContact) * Samples.Rate))];
        for (var i = 0; i < blow.Length; i++)
            blow[i] = (1 - Math.Cos(2 * Math.PI * (i + 1) / (blow.Length + 1))) / (blow.Length + 1);
        return blow;
    }
}
