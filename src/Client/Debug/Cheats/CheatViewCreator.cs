using System.Reflection;
using System.Text;

namespace Kestrune.Client.Debug;

/// <summary>
/// The cheat panel: a folder for each marked class, in it a row for each marked method. The button of a row calls the
/// method with what stands in the fields beside it.
/// </summary>
public sealed class CheatViewCreator : Component
{
    private const string First = "General";

    [FromView]
    private readonly Node _folders = null!;

    [FromView]
    private readonly Node _rows = null!;

    [FromView]
    private readonly Node _fields = null!;

    [FromView]
    private readonly ScrollView _methodScrollRect = null!;

    [FromView]
    private readonly Template _folder = null!;

    [FromView]
    private readonly Template _group = null!;

    [FromView]
    private readonly Template _row = null!;

    [FromView]
    private readonly Template _input = null!;

    [FromView]
    private readonly Template _dropdown = null!;

    [FromView]
    private readonly Template _toggle = null!;

    [FromView]
    private readonly Template _slider = null!;

    [FromView]
    private readonly Button _closeButton = null!;

    private readonly Dictionary<Type, Folder> _byClass = [];

    protected override void OnCreate()
    {
        _closeButton.OnClick.Add(() => Node.Active = false);
        CreateCheatViews();
    }

    /// <summary>Opens the folder of a class. One that is open already is closed.</summary>
    public void EnableOnlyRelevantPair(Type type)
    {
        foreach (var (other, folder) in _byClass)
        {
            var isOpen = other == type && !folder.Rows.Active;
            folder.Rows.Active = folder.Fields.Active = isOpen;
            folder.Sign.Active = isOpen;
        }
        _methodScrollRect.Offset = 0;
    }

    /// <summary>"SetNextDice" becomes "Set Next Dice".</summary>
    public static string ConvertCamelCaseToWords(string input)
    {
        var words = new StringBuilder();
        foreach (var letter in input)
        {
            if (words.Length > 0 && char.IsUpper(letter))
                words.Append(' ');
            words.Append(words.Length == 0 ? char.ToUpperInvariant(letter) : letter);
        }
        return words.ToString();
    }

    private void CreateCheatViews()
    {
        var folders = CheatAttributesHandler
            .GetCheatClassesFromAllAssemblies()
            .Select(type => (Type: type, Name: NameOf(type)))
            .OrderByDescending(folder => folder.Name == First);
        foreach (var (type, name) in folders)
        {
            var button = _folder.Create(_folders);
            Label(button, name);
            button.Get<Button>()!.OnClick.Add(() => EnableOnlyRelevantPair(type));
            _byClass[type] = new(CreateCheatMethodViews(type), CreateClassFieldAttributes(type), button.Child("sign")!);
            foreach (var method in CheatAttributesHandler.GetExecuteMethods(type))
                CheatAttributesHandler.Call(method, type);
        }
        if (_byClass.Count > 0)
            EnableOnlyRelevantPair(_byClass.Keys.First());
    }

    private static string NameOf(Type type)
    {
        var name = type.GetCustomAttribute<CheatClassAttribute>()!._folderName;
        return ConvertCamelCaseToWords(name == "" ? type.Name : name);
    }

    private Node CreateCheatMethodViews(Type type)
    {
        var rows = Group(_rows);
        foreach (var method in CheatAttributesHandler.GetCheatMethods(type))
        {
            var row = _row.Create(rows);
            var button = row.Find<Button>()!;
            Label(button.Node, ConvertCamelCaseToWords(method.Name));
            var parameters = method.GetParameters();
            var values = parameters.Select(parameter => AddField(row, parameter)).ToArray();
            button.OnClick.Add(() => Press(method, type, [.. values.Select(value => value())]));
        }
        return rows;
    }

    /// <summary>What can't be read calls nothing, except for a number that only completes a choice: it is 0 then.</summary>
    private void Press(MethodInfo method, Type type, object?[] values)
    {
        if (values is [Enum, null] && method.GetParameters()[1].ParameterType == typeof(int))
            values[1] = 0;
        if (values.Contains(null))
            return;
        if (method.GetCustomAttribute<CheatMethodAttribute>()!.ClosesPanel)
            Node.Active = false;
        CheatAttributesHandler.Call(method, type, values);
    }

    /// <summary>A field that suits the parameter; the result reads it.</summary>
    private Func<object?> AddField(Node row, ParameterInfo parameter)
    {
        var type = parameter.ParameterType;
        var name = ConvertCamelCaseToWords(parameter.Name!);
        if (type == typeof(bool))
        {
            var toggle = Add<Toggle>(_toggle, row, name);
            return () => toggle.IsOn;
        }
        if (type.IsEnum)
        {
            var dropdown = Add<Dropdown>(_dropdown, row, name);
            dropdown.Options = Enum.GetNames(type);
            return () => Enum.Parse(type, dropdown.Chosen);
        }
        var input = Add<TextInput>(_input, row, name);
        return () =>
            input.Text == "" && parameter.HasDefaultValue
                ? parameter.DefaultValue
                : CheatAttributesHandler.Parse(input.Text, type);
    }

    private Node CreateClassFieldAttributes(Type type)
    {
        var fields = Group(_fields);
        foreach (var field in CheatAttributesHandler.GetAllFields(type))
        {
            var name = ConvertCamelCaseToWords(field.Name);
            if (field.GetCustomAttribute<CheatSliderWithCapAttribute>() is { } cap)
                field.SetValue(null, AddSlider(fields, name, cap));
            else if (field.IsDefined(typeof(CheatDropdownAttribute)))
                field.SetValue(null, Add<Dropdown>(_dropdown, fields, name));
            else if (field.IsDefined(typeof(CheatToggleAttribute)))
                field.SetValue(null, Add<Toggle>(_toggle, fields, name));
        }
        return fields;
    }

    private Slider AddSlider(Node fields, string name, CheatSliderWithCapAttribute cap)
    {
        var slider = Add<Slider>(_slider, fields, name);
        var label = slider.Node.Parent!;
        slider.OnChange.Add(Show);
        (slider.Min, slider.Max) = (cap.MinValue, cap.MaxValue);
        Show(slider.Value);
        return slider;

        void Show(float value) => Label(label, $"{name} : {(int)value}");
    }

    private Node Group(Node parent)
    {
        var group = _group.Create(parent);
        group.Active = false;
        return group;
    }

    private static T Add<T>(Template template, Node parent, string name)
        where T : Component
    {
        var field = template.Create(parent);
        Label(field, name);
        return field.Find<T>()!;
    }

    private static void Label(Node thing, string text) => thing.Descendant("label")!.Get<Label>()!.Text = text;

    private sealed record Folder(Node Rows, Node Fields, Node Sign);
}
