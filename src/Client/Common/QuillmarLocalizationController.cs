namespace Kestrune.Client.Common;

/// <summary>The texts of a host, by their keys, for feature modules that know no more of it.</summary>
public abstract class QuillmarLocalizationController
{
    /// <summary>Whom modules ask. Without one, their texts stay as their views have them.</summary>
    public static QuillmarLocalizationController? Instance
    {
        get => Scene.CurrentOrNull?.Single<QuillmarLocalizationController>();
        set => Scene.Current.SetSingle(value);
    }

    /// <summary>The host speaks another language from now on.</summary>
    public Signal OnLanguageChanged { get; } = new();

    /// <summary>In the language that is spoken now.</summary>
    public abstract string GetTranslation(string key);

    protected void InvokeLanguageUpdate() => OnLanguageChanged.Raise();
}

/// <summary>Shows the text of a key in the label beside it, also when the host changes its language.</summary>
public sealed class QuillmarLocalize : Component
{
    private QuillmarLocalizationController? _controller;

    public string termKey { get; set; } = "";

    public void UpdateText()
    {
        if (_controller != null)
            Node.Get<Label>()!.Text = _controller.GetTranslation(termKey);
    }

    protected override void OnEnable()
    {
        _controller = QuillmarLocalizationController.Instance;
        _controller?.OnLanguageChanged.Add(UpdateText);
        UpdateText();
    }

    protected override void OnDisable() => _controller?.OnLanguageChanged.Remove(UpdateText);
}
