using System.Reflection;

namespace Kestrune.Gallery;

/// <summary>A view in a state worth looking at.</summary>
public sealed record Exhibit(string Name, double After, Action<Node> Fill)
{
    /// <inheritdoc cref="ExhibitAttribute.IsMoving"/>
    public bool IsMoving { get; init; }

    /// <summary>All exhibits that have a method of their own, marked with <see cref="ExhibitAttribute"/>.</summary>
    public static IReadOnlyList<Exhibit> All { get; } = ReadAll();

    /// <summary>All exhibits with a method of their own, and every other view of the game just as its file has it.</summary>
    public static IReadOnlyList<Exhibit> WithPlainViews { get; } =
    [
        .. All,
        .. Views
            .Shipped.Views.Where(view => !All.Any(e => e.Name.Equals(view, StringComparison.OrdinalIgnoreCase)))
            .Order(StringComparer.OrdinalIgnoreCase)
            .Select(view => new Exhibit(view, 1, screen => Views.ShowPlain(view, screen))),
    ];

    public static Exhibit? Find(string name) =>
        WithPlainViews.FirstOrDefault(e => e.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Sets the exhibit up in an empty scene, with a client that knows no server.</summary>
    public void Hang(Scene scene, BgLang? lang = null, bool isRich = false)
    {
        scene.Single(() => new Visitor(isRich));
        Clients.Open(scene, lang: lang);
        new Node("faces", scene.Root).Add(new Faces());
        scene.Guard(() => Fill(new Node(Name, Bg.V.backLayer).Stretch()), this);
    }

    /// <summary>Writes the exhibit's picture into a file, and returns the problems that were reported meanwhile.</summary>
    public IReadOnlyList<Problem> Write(string file, SKSizeI? size = null, BgLang? lang = null, bool isRich = false) =>
        Look(stage => stage.Save(file), size, lang, isRich);

    /// <summary>
    /// Sets the exhibit up without a window, runs it for as long as it needs, lets <paramref name="look"/> see it, and
    /// returns the problems that were reported meanwhile.
    /// </summary>
    public IReadOnlyList<Problem> Look(
        Action<Headless> look,
        SKSizeI? size = null,
        BgLang? lang = null,
        bool isRich = false
    )
    {
        var problems = new List<Problem>();
        using var stage = new Headless(size?.Width ?? 1280, size?.Height ?? 720);
        stage.Scene.Failed += problems.Add;
        Hang(stage.Scene, lang, isRich);
        stage.Run(After);
        look(stage);
        return problems;
    }

    public override string ToString() => Name;

    private static Exhibit[] ReadAll() =>
        [
            .. typeof(Exhibit)
                .Assembly.GetTypes()
                .SelectMany(type => type.GetMethods(BindingFlags.Public | BindingFlags.Static))
                .Select(method => (Method: method, Mark: method.GetCustomAttribute<ExhibitAttribute>()))
                .Where(m => m.Mark != null)
                .Select(m => new Exhibit(m.Method.Name, m.Mark!.After, m.Method.CreateDelegate<Action<Node>>())
                {
                    IsMoving = m.Mark.IsMoving,
                })
                .OrderBy(e => e.Name, StringComparer.OrdinalIgnoreCase),
        ];
}
