/*
 * Turns the state elements of a view into the states that an Animator plays. ReadAll reads every
 * element with a reader of its own, then checks the transitions between them and returns an action
 * that hands the finished states to a node's animator. Within a reader, Read must settle the
 * length of the state before it builds the tracks, because Keys ends open elements at that length.
 * Parsing happens before the action is returned, so malformed text fails while the view is read
 * and not when a state is played.
 */
using System.Numerics;
using System.Xml.Linq;
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Reads the <c>&lt;state&gt;</c> elements of a view. A state contains <c>set</c>, <c>call</c>, <c>sound</c> and <c>go</c>. Any
/// other element is named after the value that it changes, such as <c>scale</c> or <c>fade</c>; its attribute <c>of</c> names
/// the node.
/// </summary>
internal sealed class AnimationReader(XElement source, Package package)
{
    /// <summary>
    /// Length of the state in seconds, set at the start of Read; Keys relies on it.
    /// </summary>
    private double _length;

    public static Action<Node> ReadAll(IReadOnlyList<XElement> elements, Package package)
    {
        var states = new AnimationStates([.. elements.Select(e => new AnimationReader(e, package).Read())]);
        // Checked only after all states are read, since a transition may lead to a state further
        // down.
        foreach (var way in elements.Elements("go"))
            if (states.Find(Text(way, "to")) == null)
                throw Markup.Error(way, $"there is no state '{Text(way, "to")}'");
        // Every node that the action is applied to gets the same states object.
        return node => node.GetOrAdd<Animator>().States = states;
    }

    private AnimationState Read()
    {
        // Without a length, the latest end among all children counts, cues included: a fade at .2
        // for .3 and a call at 1 give 1. A state without children gets 0.
        _length = Number(source, "length") ?? source.Elements().Select(End).DefaultIfEmpty().Max();
        var tracks = new List<Track>();
        foreach (var group in source.Elements().Where(IsTrack).GroupBy(e => ((string?)e.Attribute("of"), Word(e))))
            tracks.Add(new Track(group.Key.Item1, group.Key.Item2, Keys(group), group.First()));
        // The sort of the cues is stable, so cues with the same time keep their order in the
        // markup.
        return new AnimationState(Text(source, "name"), _length)
        {
            Layer = (int)(Number(source, "layer") ?? 0),
            Loops = (string?)source.Attribute("loop") == "true",
            IsStart = (string?)source.Attribute("start") == "true",
            Offset = (string?)source.Attribute("offset"),
            When = When(source),
            Tracks = tracks,
            Cues = [.. source.Elements().SelectMany(Cues).OrderBy(c => c.At)],
            Passages = [.. source.Elements("go").Select(e => new Passage(Text(e, "to"), When(e)))],
        };
    }

    private static string Word(XElement element) => element.Name.LocalName;

    /// <summary>
    /// A new kind of cue must be named here as well as in Cues, or its element would also be read
    /// as a track.
    /// </summary>
    private static bool IsTrack(XElement element) => Word(element) is not ("set" or "call" or "sound" or "go");

    /// <summary>
    /// Keys may stand in any order, hence the maximum; ReadKeys throws when there are none, so it
    /// always has a value to look at.
    /// </summary>
    private static double End(XElement element) =>
        element.Attribute("keys") == null
            ? Start(element) + (Number(element, "for") ?? 0)
            : ReadKeys(element).Max(k => k.At);

    private static double Start(XElement element) => Number(element, "at") ?? 0;

    private IEnumerable<Cue> Cues(XElement element)
    {
        var at = Start(element);
        // A set gives one cue for each attribute besides 'of' and 'at', so one with two such
        // attributes makes two cues at the same time.
        return Word(element) switch
        {
            "call" => [new CallCue(at, Text(element, "name"), (string?)element.Attribute("with") ?? "")],
            "sound" => [new SoundCue(at, Sound(element))],
            "set" => element
                .Attributes()
                .Where(a => a.Name != "of" && a.Name != "at")
                .Select(a => new SetCue(
                    at,
                    (string?)element.Attribute("of"),
                    a.Name.LocalName,
                    a.Value,
                    package,
                    element
                )),
            _ => [],
        };
    }

    private Sound Sound(XElement element)
    {
        var name = Text(element, "name");
        return package.Sounds.Find(name) ?? throw Markup.Error(element, $"there is no sound '{name}'");
    }

    /// <summary>
    /// The keys of one track, which holds all elements that change the same value of a node, ordered by their start.
    /// </summary>
    private List<TrackKey> Keys(IEnumerable<XElement> elements)
    {
        var keys = new List<TrackKey>();
        // The order matters to LastOf, which continues from the element before. An element with
        // keys is sorted by its 'at', or 0 without one.
        foreach (var element in elements.OrderBy(Start))
        {
            if (element.Attribute("keys") != null)
            {
                keys.AddRange(ReadKeys(element));
                continue;
            }
            var start = Start(element);
            // Without 'for', the change lasts until the state ends: at .2 in a state of length 1,
            // it takes .8.
            var end = start + (Number(element, "for") ?? _length - start);
            // Without 'from', the value continues from the preceding key; the first key of a track
            // then stays null, which leaves its start value open.
            var from = element.Attribute("from") is { } first ? Value(element, first.Value) : LastOf(keys);
            keys.Add(new TrackKey(start, from, Ease.Linear));
            // The ease belongs to the key that it leads to, so it goes here and the start key
            // stays linear.
            keys.Add(new TrackKey(end, Value(element, Text(element, "to")), EaseOf(element)));
        }
        return keys;

        static Vector4? LastOf(List<TrackKey> keys) => keys.Count > 0 ? keys[^1].Value : null;
    }

    /// <summary>
    /// Reads keys written in one line, such as <c>0 1; .1 1.2 out-quad; .3 1</c>. Each has a time in seconds, a value and, if
    /// wanted, the ease that leads to the value.
    /// </summary>
    private static IEnumerable<TrackKey> ReadKeys(XElement element)
    {
        var keys = Text(element, "keys")
            .Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (keys.Length == 0)
            throw Markup.Error(element, $"'{element.Name}' has no keys");
        foreach (var key in keys)
        {
            var words = key.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            // Values end at the first word that begins with a letter: '.1 1.2 out-quad' has the
            // value 1.2 and the ease out-quad. A colour must therefore be written with '#' here,
            // as a name would be taken for an ease.
            var values = words.Skip(1).TakeWhile(w => !char.IsLetter(w[0])).ToArray();
            var ease = string.Join(' ', words.Skip(1 + values.Length));
            yield return new TrackKey(
                Try(element, () => Values.Number(words[0])),
                Value(element, string.Join(' ', values)),
                ease == "" ? EaseOf(element) : Try(element, () => Ease.Parse(ease))
            );
        }
    }

    private static Vector4 Value(XElement element, string text) =>
        Try(
            element,
            () =>
            {
                if (text.StartsWith('#') || (text.Length > 0 && char.IsLetter(text[0])))
                    return Dial.FromColor((SKColor)Values.Read(typeof(SKColor), text));
                // One number fills all four components, so .5 serves values of one or two
                // dimensions alike; two numbers leave the last two components 0.
                return Values.Numbers(text) switch
                {
                    [var all] => new Vector4(all),
                    [var x, var y] => new Vector4(x, y, 0, 0),
                    _ => throw new FormatException($"'{text}' is neither one or two numbers nor a colour"),
                };
            }
        );

    private static Ease EaseOf(XElement element) =>
        element.Attribute("ease") is { } ease ? Try(element, () => Ease.Parse(ease.Value)) : Ease.Linear;

    private static Condition? When(XElement element) =>
        element.Attribute("when") is { } when ? Try(element, () => Condition.Parse(when.Value)) : null;

    private static double? Number(XElement element, string name) =>
        element.Attribute(name) is { } number
            ? Try(element, () => (double)Values.Read(typeof(double), number.Value))
            : null;

    private static string Text(XElement element, string name) =>
        (string?)element.Attribute(name) ?? throw Markup.Error(element, $"'{element.Name}' needs a '{name}'");

    /// <summary>
    /// Adds the element to a format error and keeps the first exception as the cause; other
    /// exceptions pass through unchanged.
    /// </summary>
    private static T Try<T>(XElement element, Func<T> read)
    {
        try
        {
            return read();
        }
        catch (FormatException error)
        {
            throw Markup.Error(element, error.Message, error);
        }
    }
}
