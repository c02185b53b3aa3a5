/*
 * Checks what a feature's base class and the host adapter provide: filled texts, translations,
 * counting labels and stored numbers. A small module derived from the base class is called
 * directly, on labels that Text() places in the current scene. The client stage is therefore a
 * field that is ready before a test makes a label, and tests run it where a result needs time.
 */
using Kestrune.Embedding;

namespace Kestrune.Client.Tests.Features;

/// <summary>What the framework gives to features in programs without the game: texts, numbers and stored values.</summary>
public sealed class ModuleServicesTests : IDisposable
{
    private readonly ClientStage _client = new();
    private readonly Module _module = new(new Host());

    public void Dispose()
    {
        // Problems are read after the client is disposed, so those raised while it closes fail the
        // test too.
        _client.Dispose();
        Assert.Empty(_client.Problems);
    }

    /// <summary>
    /// Values go in from left to right. With one value for two places, the text ends before the
    /// second place, so "a{-}b{-}c" gives "aXb". Surplus values are ignored, and without values the
    /// label becomes empty, not "a".
    /// </summary>
    [Theory]
    [InlineData("a{-}b{-}c", "aXb", "X")]
    [InlineData("a{-}b{-}c", "aXbYc", "X", "Y", "Z")]
    [InlineData("a{-}b", "")]
    public void Values_fill_the_places_of_a_text(string text, string filled, params object[] values)
    {
        var label = Text();
        label.Text = text;
        _module.LocaliseText(label, "key", values);
        Assert.Equal(filled, label.Text);
    }

    [Fact]
    public void A_host_with_texts_gives_them_in_its_language()
    {
        var (label, texts) = (Text(), new Texts());
        QuillmarLocalizationController.Instance = texts;
        // The translation of "won" is "won {0}", and the value 5 then takes the place {0}.
        _module.LocaliseText(label, "won", 5);
        Assert.Equal("won 5", label.Text);

        label.Node.Add(new QuillmarLocalize { termKey = "bye" });
        _client.Run(0.1);
        Assert.Equal("bye {0}", label.Text);
        texts.Speak("au revoir {0}");
        Assert.Equal("au revoir {0}", label.Text);
    }

    [Fact]
    public void A_new_host_takes_the_place_of_one_that_is_gone()
    {
        // The stage runs after the destruction, so the old host is gone before the next one is
        // added. The next one must become the instance and must survive.
        new Node("host", _client.Stage.Root).Add(new Host()).Node.Destroy();
        _client.Run(0.1);
        var next = new Node("host", _client.Stage.Root).Add(new Host());
        _client.Run(0.1);
        Assert.Equal((next, false), (GameAdapter.Instance, next.IsDestroyed));
    }

    [Fact]
    public void Numbers_count_up_to_their_end()
    {
        var label = Text();
        _module.CountNumbers(label, 0, 1_500_000, 0, "+", " coins");
        _client.Run(0.1);
        // After 0.1 seconds the label is still counting. By 0.3 seconds in all it shows 1,500,000
        // in its short form.
        Assert.NotEqual("+1.5M coins", label.Text);
        _client.Run(0.2);
        Assert.Equal("+1.5M coins", label.Text);
    }

    [Fact]
    public void Values_are_kept_for_a_player()
    {
        _module.SaveIntValue("ftue", 2);
        // LoadKeyValue gives false although 2 is stored. The stored key has the ID from
        // GetUserData as its prefix, hence "123_ftue".
        Assert.False(_module.LoadKeyValue("ftue"));
        Assert.Equal(2, Scene.Current.Single(() => new Preferences()).GetInt("123_ftue"));
    }

    private static Label Text() => new Node("text", Scene.Current.Root).Add(new Label());

    private sealed class Module(Host host) : QuillmarBaseFeature(null!, null!, host, null!)
    {
        protected override FeatureSkin FeatureSkin { get; } = new();
    }

    private sealed class Host : GameAdapter
    {
        public override QuillmarFeatureUserData GetUserData() => new() { ID = 123 };
    }

    private sealed class Texts : QuillmarLocalizationController
    {
        private string? _only;

        /// <summary>
        /// Until Speak is called, the key itself serves as the translation, followed by one place:
        /// "bye" gives "bye {0}".
        /// </summary>
        public override string GetTranslation(string key, int? languageIndexOverride = null) => _only ?? $"{key} {{0}}";

        public override void ChangeLanguage(int languageIndex) { }

        public override void UpdateLocalizationFromRemote() { }

        public override void LoadLocalizationFromCache() { }

        public override IReadOnlyList<string> GetAllLanguages() => ["Français"];

        public override IReadOnlyCollection<string> GetAllTermKeys() => ["won", "bye"];

        public void Speak(string only)
        {
            _only = only;
            // Raised after the new text is set, because labels that hear of the update read the
            // translation again.
            InvokeLanguageUpdate();
        }
    }
}
