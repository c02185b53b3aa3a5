using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Base of the services that the game gives its features. Derived classes bring the skin, and change how things look.
/// </summary>
public abstract class QMBGBaseFeature : IBaseFeature
{
    private readonly List<Routine> _loungeRoutines = [];

    /// <summary>The sounds that were started in a loop, by their names in the skin.</summary>
    private readonly Dictionary<string, Sound> _looping = [];

    /// <summary>The feature's pictures, sounds and views.</summary>
    protected abstract FeatureSkin skin { get; }

    /// <summary>The sounds that replace those that the skin lacks; null for none.</summary>
    protected virtual IReadOnlyDictionary<string, Sound>? _defaultSound => null;

    /// <summary>The format of numbers that count up or down.</summary>
    protected virtual CurrencyFormat countFormat => CurrencyFormat.SHORT_GROUP;

    private static LocalDataModel Values => Bg.M.localData;

    public virtual void PopulateGoods(Node container, QuillmarGoodsList goods, eGoodsPrize goodsPrize) =>
        PopulateGoods(container, goods, $"{goodsPrize}");

    public virtual void PopulateGoods(Node container, QuillmarGoodsList goods, string location) =>
        PopulateGoods(container, goods, location, CurrencyFormat.SHORT_GROUP);

    public virtual void PopulateGoods(
        Node container,
        QuillmarGoodsList goods,
        string location,
        CurrencyFormat format
    ) => Bg.C.goods.PopulateGoods(container, goods, new PromotionGoodsTemplates_OneSizeWithCoins(), format);

    public virtual void PopulateGoodsCoinText(
        Node mainContainer,
        Node coinsContainer,
        Node otherGoodsContainer,
        QuillmarGoodsList goods,
        string location
    ) => Bg.C.goods.PopulateGoodsCoinText(mainContainer, coinsContainer, otherGoodsContainer, goods);

    public virtual IEnumerator DeliverGoods(Node goodsContainer, QuillmarGoodsList goods)
    {
        var start = Scene.Current.Clock.Time;
        Bg.Report($"Base feature stared goods delivery, goods container is null: {goodsContainer == null}");
        if (goodsContainer != null)
        {
            yield return Bg.C.goods.DeliverGoods(goodsContainer, goods);
            yield return Bg.C.cometEffects.WaitForPacks();
        }
        Bg.Report($"Goods delivery goods finished after {Scene.Current.Clock.Time - start} sec");
    }

    public IEnumerator PayGoods(Node goodsContainer, QuillmarGoodsList goods)
    {
        if (goodsContainer.Get<MiniGameGoodsContainer>() != null)
            yield return DeliverGoods(goodsContainer, goods);
        else
            UpdateGoods(goods);
    }

    public virtual void UpdateGoods(QuillmarGoodsList goods) => Bg.C.goods.UpdateGoods(goods);

    public virtual void LocaliseText(Label text, string key) => text.AddTextFieldAndLocalise(key);

    public virtual void LocaliseText(Label text, string key, params object?[] arguments) =>
        text.AddTextFieldAndLocalise(key, arguments);

    /// <summary>Writes the text of a key. The label's type may shrink to fit only when the text is complete.</summary>
    public virtual void LocaliseTextBypassAutoSize(Label text, string key, params object?[] arguments)
    {
        var smallest = text.MinSize;
        text.MinSize = null;
        LocaliseText(text, key, arguments);
        text.MinSize = smallest;
    }

    public virtual void SetTimerText(Label text, int seconds) =>
        text.SetTimerText(seconds, Dates.TimerTextMode.DDHHMMSS_DetailedLetters);

    public virtual void CountNumbers(Label text, long from, long to, float duration, string prefix, string suffix) =>
        text.CountNumbers(from, to, duration, prefix, suffix, countFormat);

    public virtual void PlaySound(string clipName, bool loop = false)
    {
        try
        {
            var clip = skin.sounds.GetValueOrDefault(clipName) ?? _defaultSound?.GetValueOrDefault(clipName);
            if (clip != null)
            {
                if (loop)
                    _looping[clipName] = clip;
                PlaySound(clip, loop);
            }
            else
                QuillmarLogger.Debug($"{GetType().Name} PlaySound couldnt find clip with {clipName} in bundle");
        }
        catch (Exception error)
        {
            QuillmarLogger.Error($"{GetType().Name} : PlaySound failed with clip name {clipName} , error: {error}");
        }
    }

    /// <summary>
    /// Plays a sound effect, once or in a loop until it is stopped. A seamless sound in a loop is played as music, and replaces
    /// the music that is playing.
    /// </summary>
    public virtual void PlaySound(Sound? clip, bool loop = false)
    {
        if (loop && clip?.IsSeamless != false)
            Bg.C.sound.PlayBackgroundSound(clip);
        else
            Bg.C.sound.PlaySfxClip(clip, loop ? int.MaxValue : 0);
    }

    public void StopSound(string clipName)
    {
        if (_looping.Remove(clipName, out var clip))
            StopSound(clip);
    }

    public void StopSound(Sound clip) => Bg.C.sound.StopFXSound(clip.Name);

    /// <summary>Reports an event by its number. Without a number nothing is reported.</summary>
    public void ReportEvent(string eventName, IReadOnlyDictionary<string, object?> eventParameters, int? eventId = null)
    {
        if (eventId is { } id)
            Bg.ReportEvent((BgTrackedEvent)id, "", eventParameters);
    }

    public void LockComms() => Bg.C.commander.Lock();

    public void UnlockComms() => Bg.C.commander.Unlock();

    public virtual bool LoadKeyValue(string key) => Values.LoadBool(key);

    public virtual void SaveKeyValue(string key, bool value) => Values.SaveBool(key, value);

    public virtual int LoadIntValue(string key) => Values.LoadInt(key);

    public virtual void SaveIntValue(string key, int value) => Values.SaveInt(key, value);

    public virtual float LoadFloatValue(string key) => Values.LoadFloat(key);

    public virtual void SaveFloatValue(string key, float value) => Values.SaveFloat(key, value);

    public void SaveLongValue(string key, long value) => SaveStringValue(key, $"{value}");

    public long LoadLongValue(string key) => long.TryParse(LoadStringValue(key), out var value) ? value : 0;

    public void SaveStringValue(string key, string value) => Values.SaveString(key, value);

    public string LoadStringValue(string key) => Values.LoadString(key);

    public Routine StartRoutine(IEnumerator routine)
    {
        var handle = Run(routine);
        // The list would otherwise grow as long as the player stays in the lounge.
        _loungeRoutines.RemoveAll(other => other.IsDone);
        _loungeRoutines.Add(handle);
        return handle;
    }

    public virtual void StopRoutine(Routine handle) => FrameHooks.StopRoutine(handle);

    public virtual void StopAllRoutines()
    {
        _loungeRoutines.ForEach(StopRoutine);
        _loungeRoutines.Clear();
    }

    protected virtual Routine Run(IEnumerator routine) => FrameHooks.StartRoutine(routine);
}
