namespace Kestrune.Client.UI;

/// <summary>
/// Shows the text of a key in the text field of the same node, each time that <see cref="SetTextMapping"/> is called.
/// </summary>
public sealed class TextMapLabel : Component
{
    public string label { get; set; } = "";

    /// <summary>Returns the values to fill into the text; null for a text without values.</summary>
    public Func<IEnumerable<object?>>? tokenGenerator { get; set; }

    public void SetTextMapping()
    {
        if (label != "")
            Node.Get<TextField>()!.SetTextMapping(label, tokenGenerator?.Invoke().ToArray() ?? []);
    }
}
