namespace Kestrune.Client.Debug;

/// <summary>A column with buttons for cheats and the fields for their values. The fields after a button are in its row.</summary>
public sealed class CheatRows : Component
{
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

    private Node? _last;

    public static CheatRows Create(Node parent) => new SceneObjectRef("cheatRows").Instantiate<CheatRows>(parent);

    /// <summary>Adds a row with a button. Fields that are added next are in that row.</summary>
    public Button AddButton(string label)
    {
        _last = _row.Create(Node);
        return Labelled<Button>(_last, label);
    }

    public TextInput AddInput(string label) => Add<TextInput>(_input, label);

    public Toggle AddToggle(string label) => Add<Toggle>(_toggle, label);

    public Dropdown AddDropdown(string label, IReadOnlyList<string> options)
    {
        var dropdown = Add<Dropdown>(_dropdown, label);
        dropdown.Options = options;
        return dropdown;
    }

    /// <summary>Adds a slider, with its value beside its name.</summary>
    public Slider AddSlider(string label, int least, int most)
    {
        var slider = Add<Slider>(_slider, label);
        var text = slider.Node.Parent!;
        slider.OnChange.Add(Show);
        (slider.Min, slider.Max) = (least, most);
        Show(slider.Value);
        return slider;

        void Show(float value) => Labelled<Slider>(text, $"{label} : {(int)value}");
    }

    private T Add<T>(Template template, string label)
        where T : Component => Labelled<T>(template.Create(_last ?? Node), label);

    private static T Labelled<T>(Node field, string label)
        where T : Component
    {
        field.Descendant("label")!.Get<Label>()!.Text = label;
        return field.Find<T>()!;
    }
}
