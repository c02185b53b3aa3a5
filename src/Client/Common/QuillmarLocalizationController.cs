namespace Kestrune.Client.Common;

/// <summary>Gives features their texts in the player's language. Implemented by the program in which the features run.</summary>
public abstract class QuillmarLocalizationController
{
    public const string PLAYER_PREF_LANG_INDEX = "LangIndex";

    /// <summary>
    /// The texts of the program in which the features run; null when there are none. Features then show the texts of their views.
    /// </summary>
    public static QuillmarLocalizationController? Instance
    {
        get => Scene.CurrentOrNull?.Single<QuillmarLocalizationController>();
        set => Scene.Current.SetSingle(value);
    }

    /// <summary>Raised when the language or its texts have changed.</summary>
    public Signal OnLanguageChanged { get; } = new();

    /// <summary>The index of the present language in <see cref="GetAllLanguages"/>. It is kept for the next start.</summary>
    public int languageIndex
    {
        get => Stored.GetInt(PLAYER_PREF_LANG_INDEX);
        protected set => Stored.Set(PLAYER_PREF_LANG_INDEX, value);
    }

    private static Preferences Stored => Scene.Current.Single(() => new Preferences());

    /// <summary>Changes the language to one of <see cref="GetAllLanguages"/>.</summary>
    public abstract void ChangeLanguage(int languageIndex);

    /// <param name="languageIndexOverride">An index in <see cref="GetAllLanguages"/>; null for the present language.</param>
    public abstract string GetTranslation(string key, int? languageIndexOverride = null);

    /// <summary>Downloads the texts of the present language from the server.</summary>
    public abstract void UpdateLocalizationFromRemote();

    /// <summary>Loads the texts of the present language, from this device if they are stored there.</summary>
    public abstract void LoadLocalizationFromCache();

    /// <summary>The names of all languages, each in its own language.</summary>
    public abstract IReadOnlyList<string> GetAllLanguages();

    /// <summary>The keys of all texts.</summary>
    public abstract IReadOnlyCollection<string> GetAllTermKeys();

    protected void InvokeLanguageUpdate() => OnLanguageChanged.Raise();
}

/// <summary>Shows the text for a key in the label of the same node, also after a change of the language.</summary>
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
