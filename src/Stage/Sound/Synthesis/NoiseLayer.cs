/*
 * Shapes random samples with two filters whose frequencies start at a multiple of their final
 * values and glide there. The constructor only reads the settings, and Fill picks a value from
 * each anew, so two calls can differ in more than their noise.
 */
namespace Kestrune.Stage;

/// <summary>
/// Noise between two frequencies, for air and friction. With grains, it consists of tiny knocks instead, as when something rough
/// slides.
/// </summary>
internal sealed class NoiseLayer : SourceLayer
{
    private readonly Vague _low;
    private readonly Vague _high;
    private readonly Vague _from;
    private readonly Vague _glide;
    private readonly Vague _grains;

    public NoiseLayer(Attributes attributes)
        : base(attributes, hasPitch: false, attack: 0.001)
    {
        _low = attributes.Number("low", 20);
        _high = attributes.Number("high", 16000);
        _from = attributes.Number("from", 1);
        _glide = attributes.Number("glide", 0.1);
        _grains = attributes.Number("grains", 0);
    }

    protected override void Fill(Span<float> samples, double pitch, Random random)
    {
        var low = _low.Pick(random);
        var high = _high.Pick(random);
        var bend = _from.Pick(random) - 1;
        // After the glide time, exp(-3), or about 5%, of the bend is left. With 'from' at 2, both
        // frequencies start doubled; at 1 they stay put.
        var settle = Math.Exp(-3 / (_glide.Pick(random) * Samples.Rate));
        var chance = _grains.Pick(random) / Samples.Rate;
        // Rarer grains are made louder to keep the average power: at a chance of 0.01 each is 10
        // times as high.
        var loudness = chance > 0 ? 1 / Math.Sqrt(chance) : 1;
        var bottom = new SoundFilter();
        var top = new SoundFilter();
        for (var i = 0; i < samples.Length; i++)
        {
            if (i % 32 == 0)
            {
                bottom.Tune(low * (1 + bend));
                top.Tune(high * (1 + bend));
            }
            bend *= settle;
            var noise = chance > 0 && random.NextDouble() > chance ? 0 : (2 * random.NextDouble() - 1) * loudness;
            samples[i] = (float)top.Low(bottom.High(noise));
        }
    }
}
