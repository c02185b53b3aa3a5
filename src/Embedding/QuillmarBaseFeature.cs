/*
 * Forwards goods, sounds, events and command locks from a feature to the adapters of its host, and
 * does the rest itself: texts, counting labels, stored values and routines. Subclasses supply the
 * skin and can replace the text methods, as HostedServices does. Stored values go through one key
 * builder that puts the user's ID first. Routines run on a component that is created when first
 * needed.
 */
using System.Collections;

namespace Kestrune.Embedding;

/// <summary>The services of a feature that runs inside another program and knows only that program's adapters.</summary>
public abstract class QuillmarBaseFeature(
    IGoodsGameAdapter goodsGameAdapter,
    ISoundsGameAdapter soundsGameAdapter,
    IGeneralGameAdapter generalGameAdapter,
    ICommsGameAdapter commsGameAdapter
) : IBaseFeature
{
    public const string STORED_KEY_FORMAT = "{0}_{1}";
    public const string ASSISTANT = "QuillmarBaseFeatureAssistant";

    /// <summary>
    /// Marks the place of a value in a label's own text. Translations use the numbered placeholders
    /// of string.Format instead.
    /// </summary>
    private const string Marker = "{-}";
    private const float ShortestCount = 0.2f;

    /// <summary>
    /// Can be null or refer to a destroyed component, so code that starts routines must go through
    /// lazyLoadedAssistant.
    /// </summary>
    private QuillmarBaseFeatureAssistant? assistantInstance;

    /// <summary>
    /// Read again at each lookup by name, so a subclass may return another skin once one has
    /// loaded.
    /// </summary>
    protected abstract FeatureSkin FeatureSkin { get; }

    /// <summary>The sounds to play where the skin has none of its own.</summary>
    protected virtual IReadOnlyDictionary<string, Sound>? _defaultSound => null;

    /// <summary>The component that runs the feature's routines, created again if it was destroyed.</summary>
    protected QuillmarBaseFeatureAssistant lazyLoadedAssistant =>
        assistantInstance is { IsDestroyed: false }
            ? assistantInstance
            : assistantInstance = new Node(ASSISTANT, Scene.Current.Root).Add(new QuillmarBaseFeatureAssistant());

    private static Preferences Stored => Scene.Current.Single(() => new Preferences());

    public void PopulateGoods(Node container, QuillmarGoodsList goods, eGoodsPrize goodsPrize) =>
        PopulateGoods(container, goods, $"{goodsPrize}");

    public void PopulateGoods(Node container, QuillmarGoodsList goods, string location) =>
        goodsGameAdapter.PopulateGoods(goods, container, null, location);

    public void PopulateGoods(Node container, QuillmarGoodsList goods, string location, CurrencyFormat format) =>
        PopulateGoods(container, goods, location);

    /// <summary>
    /// Throws unless a subclass overrides it; HostedServices does so.
    /// </summary>
    public virtual void PopulateGoodsCoinText(
        Node mainContainer,
        Node coinsContainer,
        Node otherGoodsContainer,
        QuillmarGoodsList goods,
        string location
    ) => throw new NotSupportedException("This host shows no coins as a text.");

    /// <summary>
    /// As an iterator, it claims nothing until a routine runs it. It then claims the goods once and
    /// yields until the host calls back; a callback during the claim itself ends it without a
    /// yield.
    /// </summary>
    public IEnumerator DeliverGoods(Node goodsContainer, QuillmarGoodsList goods)
    {
        var isDone = false;
        goodsGameAdapter.OnGoodsClaimed(goods, goodsContainer, () => isDone = true, playAnimation: true);
        while (!isDone)
            yield return null;
    }

    /// <summary>
    /// Passes neither a container nor a callback, so the caller can't tell when the host has
    /// finished.
    /// </summary>
    public void UpdateGoods(QuillmarGoodsList goods) =>
        goodsGameAdapter.OnGoodsClaimed(goods, null, null, playAnimation: true);

    /// <summary>
    /// Without a translation the label keeps its text.
    /// </summary>
    public virtual void LocaliseText(Label text, string key) => text.Text = GetTranslation(key) ?? text.Text;

    /// <summary>
    /// A translation is filled by string.Format; without one, the label's own text serves as the
    /// pattern for Fill.
    /// </summary>
    public virtual void LocaliseText(Label text, string key, params object?[] arguments) =>
        text.Text = GetTranslation(key) is { } format ? string.Format(format, arguments) : Fill(text.Text, arguments);

    public void SetTimerText(Label text, int seconds) =>
        FrameHooks.OnEndOfFrame(() => text.SetTimerText(seconds, Dates.TimerTextMode.DDHHMMSS_DetailedLetters));

    public void CountNumbers(Label text, long from, long to, float duration, string prefix, string suffix)
    {
        StartRoutine(Count());

        IEnumerator Count()
        {
            // The minimum keeps the divisor positive. With a negative duration, share would fall
            // and the loop would never end.
            var time = Math.Max(ShortestCount, duration);
            for (double share = 0; share < 1; share += Scene.Current.Clock.Delta / time)
            {
                // From 100 to 200 in 2 seconds, with frames of 0.5 seconds, this shows 100, 125,
                // 150 and 175. Floor also rounds down when counting down: from 10 to 0, a share of
                // 0.25 shows 7.
                Show(from + (long)Math.Floor((to - from) * share));
                yield return null;
            }
            // The loop stops before it shows a share of 1, so the exact final amount is written
            // here.
            Show(to);
        }

        void Show(long amount) => text.Text = prefix + FormatUtilsExtension.FormatAmount(amount) + suffix;
    }

    public void PlaySound(string clipName, bool loop = false) =>
        WithSound(clipName, nameof(PlaySound), clip => PlaySound(clip, loop));

    /// <summary>
    /// A null clip is ignored, so callers needn't check for one.
    /// </summary>
    public void PlaySound(Sound? clip, bool loop = false)
    {
        if (clip != null)
            soundsGameAdapter.PlayAudioClip(clip, loop);
    }

    public void StopSound(string clipName) => WithSound(clipName, nameof(StopSound), StopSound);

    public void StopSound(Sound clip) => soundsGameAdapter.StopAudioClip(clip);

    public void ReportEvent(
        string eventName,
        IReadOnlyDictionary<string, object?> eventParameters,
        int? eventId = null
    ) => generalGameAdapter.ReportEvent(eventName, eventParameters, eventId);

    public void LockComms() => commsGameAdapter.LockCommandQueue(QueueTypes.None);

    public void UnlockComms() => commsGameAdapter.UnlockCommandQueue(QueueTypes.None);

    /// <summary>
    /// Shares its key with LoadIntValue and SaveIntValue, so a flag and a number under the same key
    /// overwrite each other. A stored number other than 1 reads as false.
    /// </summary>
    public bool LoadKeyValue(string key) => LoadIntValue(key) == 1;

    public void SaveKeyValue(string key, bool value) => SaveIntValue(key, value ? 1 : 0);

    public int LoadIntValue(string key) => Stored.GetInt(KeyOf(key));

    public void SaveIntValue(string key, int value) => Stored.Set(KeyOf(key), value);

    public float LoadFloatValue(string key) => Stored.GetFloat(KeyOf(key));

    public void SaveFloatValue(string key, float value) => Stored.Set(KeyOf(key), value);

    public void SaveLongValue(string key, long value) => SaveStringValue(key, $"{value}");

    /// <summary>
    /// Longs are stored as text, so text that isn't a valid long reads as 0.
    /// </summary>
    public long LoadLongValue(string key) => long.TryParse(LoadStringValue(key), out var value) ? value : 0;

    public void SaveStringValue(string key, string value) => Stored.Set(KeyOf(key), value);

    public string LoadStringValue(string key) => Stored.GetText(KeyOf(key));

    public Routine StartRoutine(IEnumerator routine) => lazyLoadedAssistant.Run(routine);

    public void StopRoutine(Routine handle) => handle.Stop();

    /// <summary>
    /// Uses the field and not the property, so that stopping doesn't create a component. A running
    /// CountNumbers stops too, and its label keeps the amount last shown.
    /// </summary>
    public void StopAllRoutines() => assistantInstance?.StopRoutines();

    /// <summary>
    /// Replaces the placeholders of a text by values. The text ends at the first placeholder without a value, and is empty when
    /// there are no values at all.
    /// </summary>
    private static string Fill(string text, object?[] arguments)
    {
        // Without this return, "Won {-}" would give "Won " instead of an empty text.
        if (arguments.Length == 0)
            return "";
        var pieces = text.Split(Marker);
        // "{-} of {-}" splits into "", " of " and "". The values 3 and 5 give "3 of 5", while 3
        // alone gives "3 of ", since Zip stops at the shorter list. Surplus values are dropped.
        return pieces[0] + string.Concat(pieces.Skip(1).Zip(arguments, (piece, value) => $"{value}{piece}"));
    }

    /// <summary>
    /// Null without a localization controller, which sends callers to the label's own text.
    /// </summary>
    private static string? GetTranslation(string key) => QuillmarLocalizationController.Instance?.GetTranslation(key);

    /// <summary>
    /// User 42 and key "seen" give "42_seen". The ID is read on each call, so another user gets
    /// separate values; a changed format would no longer find values stored before.
    /// </summary>
    private string KeyOf(string key) => string.Format(STORED_KEY_FORMAT, generalGameAdapter.GetUserData().ID, key);

    private void WithSound(string clipName, string operation, Action<Sound> use)
    {
        // Covers the lookup and the call to the host, so an exception from either is logged and
        // the feature goes on. The overloads that take a Sound have no such guard when called
        // directly.
        try
        {
            // The skin's clip wins over the default one of the same name.
            var clip = FeatureSkin.sounds.GetValueOrDefault(clipName) ?? _defaultSound?.GetValueOrDefault(clipName);
            if (clip != null)
                use(clip);
            else
                QuillmarLogger.Debug($"{GetType().Name} {operation} couldnt find clip with {clipName} in bundle");
        }
        catch (Exception error)
        {
            QuillmarLogger.Error($"{GetType().Name} : {operation} failed with clip name {clipName} , error: {error}");
        }
    }
}

/// <summary>The component on which a feature's routines run.</summary>
public sealed class QuillmarBaseFeatureAssistant : Component;
