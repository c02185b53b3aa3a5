/*
 * Turns XML elements into instruments and recipes in two passes and puts them into the
 * dictionaries that the caller passed in. Read can run for any number of files: it builds
 * instruments at once and only sets sounds aside. Finish has to follow the last Read, because a
 * tune looks up its instruments while it is being built. A ContentException stops neither pass; it
 * is kept in Errors, which is complete only after Finish.
 */
using System.Xml.Linq;

namespace Kestrune.Stage;

/// <summary>
/// Reads the recipe files of a package. The sounds are created after all files were read, since the instruments that they use may
/// be in another file.
/// </summary>
internal sealed class RecipeReader(
    Dictionary<string, Instrument> instruments,
    Dictionary<string, Recipe> recipes,
    RenderedSounds rendered,
    Func<string, Recipe?> find
)
{
    private static readonly Dictionary<string, Func<Attributes, SoundLayer>> Sources = new()
    {
        ["tone"] = a => new ToneLayer(a),
        ["noise"] = a => new NoiseLayer(a),
        ["struck"] = a => new StruckLayer(a),
        ["pluck"] = a => new PluckLayer(a),
    };

    private readonly List<(XElement Element, string Start)> _sounds = [];
    private readonly List<ContentException> _errors = [];

    public IReadOnlyList<ContentException> Errors => _errors;

    /// <param name="start">The prefix for the names of all sounds in the file.</param>
    public void Read(string file, byte[] bytes, string start = "")
    {
        Try(() =>
        {
            // The inner Try skips just the broken element, while the outer one catches an error
            // from parsing the file.
            foreach (var element in Markup.Parse(file, bytes).Elements())
                Try(() => Sort(element, start));
        });
    }

    public void Finish()
    {
        // False sorts before true, so sounds with a recipe of their own are registered before
        // those that borrow one with 'like'. The sort is stable, so among the borrowers the order
        // of reading decides.
        foreach (var (sound, start) in _sounds.OrderBy(s => s.Element.Attribute("like") != null))
            Try(() => ReadSound(sound, start));
    }

    private void Try(Action read)
    {
        try
        {
            read();
        }
        catch (ContentException error)
        {
            _errors.Add(error);
        }
    }

    private void Sort(XElement element, string start)
    {
        switch (element.Name.LocalName)
        {
            case "instrument":
                var attributes = new Attributes(element);
                var name = attributes.Required("name");
                attributes.Close();
                // An instrument read later replaces one of the same name without an error, whereas
                // a repeated sound name is reported.
                instruments[name] = new Instrument(name, ReadLayers(element, isPlayed: true));
                break;
            case "sound":
                _sounds.Add((element, start));
                break;
            default:
                throw Markup.Error(element, $"<{element.Name}> is neither a sound nor an instrument");
        }
    }

    private void ReadSound(XElement element, string start)
    {
        var attributes = new Attributes(element);
        var names = attributes.Required("name").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // With 'like', the same Recipe object is shared, including its rendered takes. Only 'name'
        // and 'like' are read then, so Close rejects a 'loudness' beside them.
        var recipe = attributes.Text("like") is { } other
            ? find(other) ?? throw attributes.Wrong($"there is no sound '{other}'")
            : new Recipe(attributes, ReadLayers(element), rendered);
        // Close comes before the names are added, so a sound with an unknown attribute isn't
        // registered. With the names "hit thud" and the start "ui/", one recipe is stored as
        // ui/hit and ui/thud.
        attributes.Close();
        foreach (var name in names)
            if (!recipes.TryAdd(start + name, recipe))
                throw attributes.Wrong($"there are two sounds named '{start}{name}'");
    }

    private SoundLayer[] ReadLayers(XElement parent, bool isPlayed = false)
    {
        var layers = parent.Elements().Select(e => ReadLayer(e, isPlayed)).ToArray();
        return layers.Length > 0 ? layers : throw Markup.Error(parent, $"<{parent.Name}> is empty");
    }

    private SoundLayer ReadLayer(XElement element, bool isPlayed)
    {
        var attributes = new Attributes(element, isPlayed);
        var layer = element.Name.LocalName switch
        {
            "repeat" => new RepeatLayer(attributes, ReadLayers(element, isPlayed)),
            "tune" => ReadTune(attributes),
            var kind when Sources.TryGetValue(kind, out var make) => make(attributes),
            _ => throw attributes.Wrong($"<{element.Name}> is no part of a sound"),
        };
        // Close accepts only attributes that were asked for, so a layer's constructor must read
        // each one it supports, even if its value goes unused.
        attributes.Close();
        return layer;
    }

    private Tune ReadTune(Attributes attributes)
    {
        var beats = (int)attributes.Between(1, 16, "beats", 4);
        var parts = new List<TunePart>();
        var tracks = new List<TuneTrack>();
        foreach (var element in attributes.Element.Elements())
        {
            var inner = new Attributes(element);
            switch (element.Name.LocalName)
            {
                case "part":
                    parts.Add(ReadPart(inner));
                    break;
                case "line":
                    // Elements are read in file order, so at this point the list holds just the
                    // parts that stand above the line.
                    tracks.Add(new TuneLine(inner, InstrumentOf(inner), parts, beats));
                    break;
                case "pattern":
                    tracks.Add(new TunePattern(inner, InstrumentOf(inner)));
                    break;
                default:
                    throw inner.Wrong($"<{element.Name}> is no part of a tune");
            }
            inner.Close();
        }
        return new Tune(attributes, beats, parts, [.. tracks]);
    }

    private Instrument InstrumentOf(Attributes attributes)
    {
        var name = attributes.Required("instrument");
        return instruments.GetValueOrDefault(name) ?? throw attributes.Wrong($"there is no instrument '{name}'");
    }

    private static TunePart ReadPart(Attributes attributes) =>
        new(
            attributes.Required("name"),
            [.. attributes.Required("chords").Split('|').Select(bar => ReadBar(attributes, bar))]
        );

    /// <summary>
    /// Splits one bar at whitespace. The chords "C | Dm7 G7" arrive here as two bars with one and
    /// two names, and "C||G" fails at its empty middle bar.
    /// </summary>
    private static Chord[] ReadBar(Attributes attributes, string bar)
    {
        var names = bar.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        if (names.Length == 0)
            throw attributes.Wrong("every bar needs a chord");
        return [.. names.Select(n => Chord.Parse(n) ?? throw attributes.Wrong($"'{n}' is no chord"))];
    }
}
