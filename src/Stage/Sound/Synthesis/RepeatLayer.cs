/*
 * Starts the same child layers again and again, making no samples itself: each hit hands them a
 * copy of the note with its own start, gain and pan.
 */
namespace Kestrune.Stage;

/// <summary>
/// Plays its layers several times in a row: as a rattle or, with shrinking intervals and volumes, as something that bounces.
/// </summary>
internal sealed class RepeatLayer(Attributes attributes, SoundLayer[] layers) : SoundLayer
{
    private readonly Vague _at = attributes.Number("at", 0);
    private readonly Vague _count = attributes.Number("count");
    private readonly Vague _every = attributes.Number("every");
    private readonly Vague _faster = attributes.Number("faster", 1);
    private readonly Vague _softer = attributes.Number("softer", 1);
    private readonly Vague _gain = attributes.Number("gain", 1);
    private readonly double _wide = attributes.Number("wide", 0).Value;

    public override void Play(Take take, Note note)
    {
        var random = take.Random;
        var count = (int)Math.Round(_count.Pick(random));
        var time = note.Start + _at.Pick(random);
        var interval = 1.0;
        var level = note.Gain;
        for (var i = 0; i < count; i++)
        {
            // Charges the take for each repetition, so that a huge count ends in its exception
            // even if the layers add little work.
            take.Count(0.001);
            var hit = note with
            {
                Start = time,
                Gain = level * _gain.Pick(random),
                Pan = note.Pan + _wide * (2 * random.NextDouble() - 1),
            };
            foreach (var layer in layers)
                layer.Play(take, hit);
            // The pause is added before it shrinks: with 'every' 0.2 and 'faster' 0.5, hits start
            // at 0, 0.2, 0.3 and 0.35 seconds.
            time += interval * _every.Pick(random);
            interval *= _faster.Pick(random);
            level *= _softer.Pick(random);
        }
    }
}
