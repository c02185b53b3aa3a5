namespace Kestrune.Client.Common;

/// <summary>The texts of a host, by their keys, for feature modules that know no more of it.</summary>
public abstract class QuillmarLocalizationController
{
    public const string PLAYER_PREF_LANG_INDEX = "LangIndex";

    /// <summary>Whom modules ask. Without one, their texts stay as their views have them.</summary>
    public static QuillmarLocalizationController? Instance
    {
        get => Scene.CurrentOrNull?.Single<QuillmarLocalizationController>();
        set => Scene.Current.SetSingle(value);
    }

    /// <summary>The host speaks another language from now on.</summary>
    public Signal OnLanguageChanged { get; } = new();

    /// <summary>The place of the spoken language among <see cref="GetAllLanguages"/>, also after the next start.</summary>
    public int languageIndex
    {
        get => Stored.GetInt(PLAYER_PREF_LANG_INDEX);
        protected set => Stored.Set(PLAYER_PREF_LANG_INDEX, value);
    }

    private static Preferences Stored => Scene.Current.Single(() => new Preferences());

    /// <summary>Speaks another one of <see cref="GetAllLanguages"/>.</summary>
    public abstract void ChangeLanguage(int languageIndex);

    /// <param name="key">Of the text.</param>
    /// <param name="languageIndexOverride">One of <see cref="GetAllLanguages"/> instead of the one that is spoken.</param>
    public abstract string GetTranslation(string key, int? languageIndexOverride = null);

    /// <summary>Takes the texts as the server has them now.</summary>
    public abstract void UpdateLocalizationFromRemote();

    /// <summary>Takes them as the next start will.</summary>
    public abstract void LoadLocalizationFromCache();

    /// <summary>As each calls itself.</summary>
    public abstract IReadOnlyList<string> GetAllLanguages();

    /// <summary>Every key that has a text.</summary>
    public abstract IReadOnlyCollection<string> GetAllTermKeys();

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
