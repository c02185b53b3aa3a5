/*
 * Looks up a key in the scene's Texts and writes the result to the node's Label, on enabling and
 * at each later change.
 */
namespace Kestrune.Stage;

/// <summary>Keeps the label on the same node in the current language.</summary>
public sealed class LocalText : Component
{
    private string _key = "";

    public string Key
    {
        get => _key;
        set
        {
            _key = value;
            // Until the component is live, the key is only stored; OnEnable shows it.
            if (IsLive)
                Show();
        }
    }

    protected override void OnEnable()
    {
        Scene.System<Texts>().OnChange.Add(Show);
        Show();
    }

    protected override void OnDisable() => Scene.System<Texts>().OnChange.Remove(Show);

    private void Show()
    {
        // Clearing the key leaves the label's last text in place.
        if (_key != "" && Node.Get<Label>() is { } label)
            label.Text = Scene.System<Texts>().Find(_key);
    }
}
