/*
 * Builds a panel of cheats by reflection when the component is created, then only shows and hides
 * what it built. For each marked class it makes a folder button, a column of method rows and a
 * column of controls for marked static fields, and records them together under the class. Pressing
 * a row's button reads the row's fields at that moment, and the values go through one check before
 * the method is invoked. Opening a folder closes the others, with the active state of its rows as
 * the only record of what is open.
 */
using System.Reflection;
using System.Text;

namespace Kestrune.Client.Debug;

/// <summary>
/// The cheat panel, with a folder for each marked class and a row for each marked method. A row's button calls the method with
/// the values in the row's fields.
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
    private readonly Button _closeButton = null!;

    private readonly Dictionary<Type, Folder> _byClass = [];

    protected override void OnCreate()
    {
        _closeButton.OnClick.Add(() => Node.Active = false);
        CreateCheatViews();
    }

    /// <summary>Opens the folder of a class, or closes it if it is open. All other folders are closed.</summary>
    public void EnableOnlyRelevantPair(Type type)
    {
        foreach (var (other, folder) in _byClass)
        {
            // The state is read before it is overwritten, so a second press on an open folder
            // yields false here and leaves all folders closed.
            var isOpen = other == type && !folder.Rows.Active;
            folder.Rows.Active = folder.Fields.Active = isOpen;
            folder.Sign.Active = isOpen;
        }
        _methodScrollRect.Offset = 0;
    }

    /// <summary>Converts a name to words: "SetNextDice" becomes "Set Next Dice".</summary>
    public static string ConvertCamelCaseToWords(string input)
    {
        var words = new StringBuilder();
        foreach (var letter in input)
        {
            // Each capital after the first letter gets a blank, so "AddXP" becomes "Add X P".
            if (words.Length > 0 && char.IsUpper(letter))
                words.Append(' ');
            words.Append(words.Length == 0 ? char.ToUpperInvariant(letter) : letter);
        }
        return words.ToString();
    }

    private void CreateCheatViews()
    {
        // True sorts after false, so descending order puts the folder named by First in front; the
        // sort is stable and keeps the others as found.
        var folders = CheatAttributesHandler
            .GetCheatClassesFromAllAssemblies()
            .Select(type => (Type: type, Name: NameOf(type)))
            .OrderByDescending(folder => folder.Name == First);
        foreach (var (type, name) in folders)
        {
            var button = _folder.Create(_folders);
            button.Descendant("label")!.Get<Label>()!.Text = name;
            button.Get<Button>()!.OnClick.Add(() => EnableOnlyRelevantPair(type));
            // The class's static fields receive their controls here, before its start methods run,
            // so those methods can already use them, for example to fill a dropdown. Start methods
            // are called without values and so must take no parameters.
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
        var rows = CheatRows.Create(_rows);
        foreach (var method in CheatAttributesHandler.GetCheatMethods(type))
        {
            var button = rows.AddButton(ConvertCamelCaseToWords(method.Name));
            // The array creates the fields once, right after their button, which puts them in its
            // row. A lazy query would add new fields at each press.
            var values = method.GetParameters().Select(parameter => AddField(rows, parameter)).ToArray();
            button.OnClick.Add(() => Press(method, type, [.. values.Select(value => value())]));
        }
        return Closed(rows);
    }

    /// <summary>
    /// Calls a cheat's method, unless the value in a field can't be read. If the cheat takes a choice and a number, an
    /// unreadable number counts as 0.
    /// </summary>
    private void Press(MethodInfo method, Type type, object?[] values)
    {
        // This must come before the null check: a choice with "abc" typed as its int gives
        // [choice, null], which becomes [choice, 0]. A long in second place stays null and stops
        // the call.
        if (values is [Enum, null] && method.GetParameters()[1].ParameterType == typeof(int))
            values[1] = 0;
        if (values.Contains(null))
            return;
        if (method.GetCustomAttribute<CheatMethodAttribute>()!.ClosesPanel)
            Node.Active = false;
        CheatAttributesHandler.Call(method, type, values);
    }

    /// <summary>Adds a field for a parameter, and returns a function that reads it.</summary>
    private static Func<object?> AddField(CheatRows rows, ParameterInfo parameter)
    {
        var type = parameter.ParameterType;
        var name = ConvertCamelCaseToWords(parameter.Name!);
        if (type == typeof(bool))
        {
            var toggle = rows.AddToggle(name);
            return () => toggle.IsOn;
        }
        if (type.IsEnum)
        {
            var dropdown = rows.AddDropdown(name, Enum.GetNames(type));
            return () => Enum.Parse(type, dropdown.Chosen);
        }
        var input = rows.AddInput(name);
        // The default only stands in for an empty field: with a default of 5, "" gives 5 but "abc"
        // gives null.
        return () =>
            input.Text == "" && parameter.HasDefaultValue
                ? parameter.DefaultValue
                : CheatAttributesHandler.Parse(input.Text, type);
    }

    private Node CreateClassFieldAttributes(Type type)
    {
        var rows = CheatRows.Create(_fields);
        foreach (var field in CheatAttributesHandler.GetAllFields(type))
        {
            var name = ConvertCamelCaseToWords(field.Name);
            // The null target works only for static fields, so a marked field must be static and
            // able to hold its control. Dropdowns start without options.
            if (field.GetCustomAttribute<CheatSliderWithCapAttribute>() is { } cap)
                field.SetValue(null, rows.AddSlider(name, cap.MinValue, cap.MaxValue));
            else if (field.IsDefined(typeof(CheatDropdownAttribute)))
                field.SetValue(null, rows.AddDropdown(name, []));
            else if (field.IsDefined(typeof(CheatToggleAttribute)))
                field.SetValue(null, rows.AddToggle(name));
        }
        return Closed(rows);
    }

    /// <summary>
    /// Columns must start inactive, because opening a folder flips this state; otherwise the first
    /// folder would be closed at the end of the build.
    /// </summary>
    private static Node Closed(CheatRows rows)
    {
        rows.Node.Active = false;
        return rows.Node;
    }

    private sealed record Folder(Node Rows, Node Fields, Node Sign);
}
