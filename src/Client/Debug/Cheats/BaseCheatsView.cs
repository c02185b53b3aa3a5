using System.Globalization;

namespace Kestrune.Client.Debug;

/// <summary>
/// A page with cheats, mostly those of one feature. A cheat isn't called if the values in its row can't be read.
/// </summary>
public abstract class BaseCheatsView : Component
{
    private CheatRows _rows = null!;

    public static Node Create(Type view, Node parent)
    {
        var rows = CheatRows.Create(parent);
        rows.Node.Add((Component)Activator.CreateInstance(view)!);
        return rows.Node;
    }

    /// <summary>The name of the page in the debug menu: "LavaQuestCheatsView" is called "Lava Quest".</summary>
    public virtual string title =>
        CheatViewCreator.ConvertCamelCaseToWords(GetType().Name.Replace("CheatsView", "").Replace("View", ""));

    protected override void OnCreate()
    {
        _rows = Node.Get<CheatRows>()!;
        Init();
    }

    /// <summary>Adds the rows of the page.</summary>
    protected abstract void Init();

    /// <summary>Adds a row with a button. Fields that are added next are in that row.</summary>
    protected Button AddButton(string name) => Named(_rows.AddButton(LabelOf(name)), name);

    protected void AddButton(string name, Action cheat) => AddButton(name).OnClick.Add(cheat);

    protected TextInput AddInput(string name) => Named(_rows.AddInput(LabelOf(name)), name);

    protected Toggle AddToggle(string name) => Named(_rows.AddToggle(LabelOf(name)), name);

    protected Slider AddSlider(string name, int least, int most) =>
        Named(_rows.AddSlider(LabelOf(name), least, most), name);

    protected Dropdown AddDropdown(string name, params IReadOnlyList<string> options) =>
        Named(_rows.AddDropdown(LabelOf(name), options), name);

    protected static void IntCheatCommand(Button btn, TextInput inputField, Action<int> cheat) =>
        OnValue(btn, inputField, cheat);

    protected static void LongCheatCommand(Button btn, TextInput inputField, Action<long> cheat) =>
        OnValue(btn, inputField, cheat);

    protected static void FloatCheatCommand(Button btn, TextInput inputField, Action<float> cheat) =>
        OnValue(btn, inputField, cheat);

    protected static void StringCheatCommand(Button btn, TextInput inputField, Action<string> cheat) =>
        OnValue(btn, inputField, cheat);

    /// <summary>Lets a button call a cheat with the whole numbers in a field, separated by commas.</summary>
    protected static void IntArrayCheatCommand(Button btn, TextInput inputField, Action<int[]> cheat) =>
        OnValue(btn, inputField, cheat);

    protected static void TwoIntsCheatCommands(
        Button btn,
        TextInput inputField1,
        TextInput inputField2,
        Action<int, int> cheat
    ) => ParametersCheatCommand(btn, cheat, () => TryParseInt(inputField1), () => TryParseInt(inputField2));

    /// <summary>Lets a button call a cheat with two values. If they can't be read, the log tells why.</summary>
    protected static void ParametersCheatCommand<T1, T2>(
        Button btn,
        Action<T1, T2> cheat,
        Func<T1> getT1,
        Func<T2> getT2
    ) =>
        btn.OnClick.Add(() =>
        {
            try
            {
                cheat(getT1(), getT2());
            }
            catch (Exception error)
            {
                Bg.ReportError(
                    $"{nameof(ParametersCheatCommand)} failed on buttton:{btn.Node.Name} with exception:{error}"
                );
            }
        });

    protected static void DropdownCheatCommand<T>(
        Button btn,
        Dropdown dropdown,
        Func<Dropdown, T> getIdFromDropdown,
        Action<T> cheat
    ) => btn.OnClick.Add(() => cheat(getIdFromDropdown(dropdown)));

    protected static void IntCheatCommandThatRequiresID<T>(
        Button btn,
        Dropdown dropdown,
        Func<Dropdown, T> getIdFromDropdown,
        TextInput inputField,
        Action<T, int> cheat
    ) => IntCheatCommand(btn, inputField, value => cheat(getIdFromDropdown(dropdown), value));

    private static void OnValue<T>(Button btn, TextInput inputField, Action<T> cheat) =>
        btn.OnClick.Add(() =>
        {
            if (Read<T>(inputField) is T value)
                cheat(value);
        });

    private static int TryParseInt(TextInput inputField) =>
        Read<int>(inputField) as int? ?? throw new FormatException("Failed to parse input field to int");

    private static object? Read<T>(TextInput inputField) => CheatAttributesHandler.Parse(inputField.Text, typeof(T));

    private static T Named<T>(T field, string name)
        where T : Component
    {
        field.Node.Name = name;
        return field;
    }

    /// <summary>
    /// Makes the label of a button or a field from its name: "_btnSetFillRate" becomes "Set Fill Rate". Names with blanks stay.
    /// </summary>
    private static string LabelOf(string name)
    {
        if (name.Contains(' '))
            return name;
        name = name.TrimStart('_');
        foreach (var kind in (string[])["btn", "button", "input", "dropdown", "slider", "toggle"])
            if (name.StartsWith(kind, ignoreCase: true, CultureInfo.InvariantCulture) && name.Length > kind.Length)
                name = name[kind.Length..];
        foreach (var kind in (string[])["InputField", "Input", "Button", "Btn"])
            if (name.EndsWith(kind, StringComparison.Ordinal) && name.Length > kind.Length)
                name = name[..^kind.Length];
        return CheatViewCreator.ConvertCamelCaseToWords(name).Replace('_', ' ');
    }
}

/// <summary>A page with the cheats of a feature, which can also be opened over the feature's lounge.</summary>
public abstract class BaseCheatsView<TController> : BaseCheatsView
    where TController : FeatureControllerBase;
