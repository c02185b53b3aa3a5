namespace Kestrune.Stage;

/// <summary>
/// A plucked string. The pluck runs back and forth in a delay line as long as one period of the tone, and becomes softer each
/// time.
/// </summary>
internal sealed class PluckLayer : SourceLayer
{
    private readonly Vague _ring;
    private readonly Vague _soft;
    private readonly Vague _place;
    private readonly Vague _contact;

    public PluckLayer(Attributes attributes)
        : base(attributes)
    {
        _ring = attributes.Number("ring", 3);
        _soft = attributes.Number("soft", 0.3);
        _place = attributes.Number("place", 0.2);
        _contact = attributes.Number("contact", 0.001);
    }

    protected override double RingOf(double pitch) => 1.2 * _ring.Value;

    protected override void Fill(Span<float> samples, double pitch, Random random)
    {
        var soft = Math.Clamp(_soft.Pick(random) * 0.5, 0, 0.5);
        var loss = Math.Pow(10, -3 / (pitch * _ring.Pick(random)));
        var period = Samples.Rate / pitch - soft;
        var length = (int)(period - 0.2);
        var rest = period - length;
        var bend = (1 - rest) / (1 + rest);
        var place = Math.Max(1, (int)(period * _place.Pick(random)));
        Pluck(samples, 0, 1, _contact.Pick(random));
        Pluck(samples, place, -1, _contact.Pick(random));

        double lastIn = 0;
        double lastOut = 0;
        for (var i = length; i < samples.Length; i++)
        {
            var before = i > length ? samples[i - length - 1] : 0;
            var softened = loss * ((1 - soft) * samples[i - length] + soft * before);
            lastOut = bend * (softened - lastOut) + lastIn;
            lastIn = softened;
            samples[i] += (float)lastOut;
        }
    }

    /// <summary>
    /// Adds the push of the finger (sign 1) or its inverted echo from the end of the string (sign -1), which removes the
    /// overtones that have a node where the string was plucked.
    /// </summary>
    private static void Pluck(Span<float> samples, int at, double sign, double contact)
    {
        var length = Math.Max(2, (int)(contact * Samples.Rate));
        for (var i = 0; i < length && at + i < samples.Length; i++)
            samples[at + i] += (float)(sign * (0.5 - 0.5 * Math.Cos(2 * Math.PI * (i + 1) / (length + 1))));
    }
}
