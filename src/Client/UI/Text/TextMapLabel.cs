namespace Kestrune.Client.UI;

/// <summary>Gives the text field beside it the text of a key, when an animation or the code says so.</summary>
public sealed class TextMapLabel : Component
{
    public string label { get; set; } = "";

    /// <summary>Finds what fills the places of the text.</summary>
    public Func<IEnumerable<object?>>? tokenGenerator { get; set; }

    public void SetTextMapping()
    {
        if (label != "")
            Node.Get<TextField>()!.SetTextMapping(label, tokenGenerator?.Invoke().ToArray() ?? []);
    }
}
