using System.Collections.Concurrent;

namespace Kestrune.Stage;

/// <summary>
/// Creates a value that a view names, such as a text style, from its definition in the styles. If the styles have none, the
/// definition is null and only the name can tell what is meant.
/// </summary>
public delegate object ValueMaker(Package package, string name, IReadOnlyDictionary<string, string>? definition);

/// <summary>
/// All content of one folder or archive: views, styles, pictures and sounds. A package can also use everything in the package
/// below it, as a feature's skin uses the content of the game.
/// </summary>
public sealed class Package : IDisposable
{
    private static readonly ConcurrentDictionary<Type, (string Kind, ValueMaker Make)> Makers = new()
    {
        [typeof(Painter)] = ("painter", (_, name, definition) => Painters.Read(name, definition)),
        [typeof(TextStyle)] = ("text", ReadTextStyle),
    };

    private readonly Package? _below;
    private readonly Dictionary<string, string> _views;
    private readonly Lazy<SoundBook> _sounds;
    private readonly ConcurrentDictionary<string, Lazy<Template?>> _templates = new();
    private readonly ConcurrentDictionary<(Type, string), object> _values = new();

    public Package(ContentSource source, Package? below = null)
    {
        Source = source;
        _views = PackageFiles.Views(source);
        _below = below;
        Styles = new Styles(source, below?.Styles);
        Pictures = new Pictures(source, below?.Pictures);
        _sounds = new Lazy<SoundBook>(() => new SoundBook(source, below?.Sounds));
        Parts = new ViewParts(source, Styles, below?.Parts);
    }

    public ContentSource Source { get; }

    public Styles Styles { get; }

    public Pictures Pictures { get; }

    public SoundBook Sounds => _sounds.Value;

    internal ViewParts Parts { get; }

    /// <summary>
    /// Loads a package on another thread. All its views and pictures are read at once, since any of them may be damaged.
    /// </summary>
    /// <exception cref="ContentException">The package is damaged.</exception>
    public static Task<Package> Load(string path, Package? below = null) =>
        Task.Run(() =>
        {
            var source = ContentSource.Open(path);
            try
            {
                var package = new Package(source, below);
                foreach (var view in package._views.Keys)
                    package.Template(view);
                package.Pictures.ReadAll();
                return package;
            }
            catch (Exception)
            {
                source.Dispose();
                throw;
            }
        });

    /// <summary>The names of all views in this package, without those of the package below.</summary>
    public IEnumerable<string> Views => _views.Keys.Order(StringComparer.Ordinal);

    /// <summary>
    /// Registers a type whose values are defined in the styles by one kind of element, such as <c>&lt;text name="title"
    /// size="40"/&gt;</c>.
    /// </summary>
    public static void RegisterValue<T>(string kind, ValueMaker make) => Makers[typeof(T)] = (kind, make);

    /// <summary>Finds a view by its name; null when there is none. Each view is read only once.</summary>
    /// <exception cref="ContentException">The view's file is wrong.</exception>
    public Template? Template(string name)
    {
        var own = _templates.GetOrAdd(name, n => new Lazy<Template?>(() => ReadView(n)));
        try
        {
            return own.Value ?? _below?.Template(name);
        }
        catch (InvalidOperationException error) when (!own.IsValueCreated)
        {
            throw new ContentException(_views[name], 0, "the view contains itself", error);
        }
    }

    /// <summary>Returns the picture of this name and begins to read it on another thread, since it will soon be shown.</summary>
    public Sprite Sprite(string name)
    {
        Pictures.Prepare(name);
        return new NamedSprite(Pictures, name);
    }

    /// <summary>Finds a named value of the styles, such as a text style or a painter.</summary>
    public T Value<T>(string name) => (T)Read(typeof(T), name);

    public void Dispose()
    {
        Pictures.Dispose();
        Source.Dispose();
    }

    internal object Read(Type type, string text)
    {
        if (type == typeof(Sprite))
            return Pictures.Has(text) ? Sprite(text) : throw new FormatException($"there is no picture '{text}'");
        if (type == typeof(IReadOnlyList<Sprite>))
            return text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
                .Select(name => (Sprite)Read(typeof(Sprite), name))
                .ToArray();
        if (type == typeof(Sound))
            return Sounds.Find(text) ?? throw new FormatException($"there is no sound '{text}'");
        if (type == typeof(Template))
            return Template(text) ?? throw new FormatException($"there is no view '{text}'");
        if (!Makers.TryGetValue(type, out var maker))
            return Values.Read(type, text);
        return _values.GetOrAdd((type, text), _ => maker.Make(this, text, Styles.FindValue(maker.Kind, text)));
    }

    private static TextStyle ReadTextStyle(
        Package package,
        string name,
        IReadOnlyDictionary<string, string>? definition
    ) => Values.Change(new TextStyle(), definition ?? throw new FormatException($"there is no text style '{name}'"));

    private Template? ReadView(string name)
    {
        if (!_views.TryGetValue(name, out var file) || Source.Read(file) is not { } bytes)
            return null;
        var root = Markup.Parse(file, bytes);
        if (root.Attribute("name") == null)
            root.SetAttributeValue("name", Path.GetFileName(name));
        return new ViewReader(this).Read(root, file);
    }
}
