namespace Kestrune.Client.Debug;

/// <summary>A choice of one of several words, with two buttons for the next and the previous one.</summary>
public sealed class Dropdown : Component
{
    [FromView]
    private readonly Label _caption = null!;

    [FromView]
    private readonly Button _previous = null!;

    [FromView]
    private readonly Button _next = null!;

    private IReadOnlyList<string> _options = [];
    private int _value;

    public IReadOnlyList<string> Options
    {
        get => _options;
        set
        {
            _options = value;
            Value = 0;
        }
    }

    /// <summary>The index of the chosen word.</summary>
    public int Value
    {
        get => _value;
        set
        {
            _value = value;
            _caption.Text = Chosen;
        }
    }

    public string Chosen => _value < _options.Count ? _options[_value] : "";

    protected override void OnCreate()
    {
        _previous.OnClick.Add(() => Turn(-1));
        _next.OnClick.Add(() => Turn(1));
    }

    private void Turn(int by)
    {
        if (_options.Count == 0)
            return;
        Value = (_value + by + _options.Count) % _options.Count;
    }
}
