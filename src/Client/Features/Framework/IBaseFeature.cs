using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// What a feature asks of the program around it: goods, texts, sounds, the queue of commands, values that are kept for the
/// player, and routines that outlive the feature's views.
/// </summary>
public interface IBaseFeature
{
    /// <summary>Shows an item for each good; <see cref="DeliverGoods"/> then lets them fly from there.</summary>
    void PopulateGoods(Node container, QuillmarGoodsList goods, eGoodsPrize goodsPrize);

    /// <param name="container">Takes the items.</param>
    /// <param name="goods">What is shown.</param>
    /// <param name="location">Names the place of display.</param>
    void PopulateGoods(Node container, QuillmarGoodsList goods, string location);

    /// <inheritdoc cref="PopulateGoods(Node, QuillmarGoodsList, string)"/>
    void PopulateGoods(Node container, QuillmarGoodsList goods, string location, CurrencyFormat format);

    /// <summary>The same with the coins as a text.</summary>
    /// <param name="mainContainer">The one from which all of them are delivered.</param>
    /// <param name="coinsContainer">Has the text.</param>
    /// <param name="otherGoodsContainer">Takes the items.</param>
    /// <param name="goods">What is shown.</param>
    /// <param name="location">Names the place of display.</param>
    void PopulateGoodsCoinText(
        Node mainContainer,
        Node coinsContainer,
        Node otherGoodsContainer,
        QuillmarGoodsList goods,
        string location
    );

    /// <summary>A routine that ends when the goods that a container shows have flown to their places and are counted.</summary>
    IEnumerator DeliverGoods(Node goodsContainer, QuillmarGoodsList goods);

    /// <summary>The same for goods that were won. What nobody has shown there doesn't fly, but is counted all the same.</summary>
    IEnumerator PayGoods(Node goodsContainer, QuillmarGoodsList goods) => DeliverGoods(goodsContainer, goods);

    /// <summary>Counts goods that aren't shown.</summary>
    void UpdateGoods(QuillmarGoodsList goods);

    /// <summary>A key without a text leaves the text as it is.</summary>
    void LocaliseText(Label text, string key);

    void LocaliseText(Label text, string key, params object?[] arguments);

    /// <summary>Shows a time left, once.</summary>
    void SetTimerText(Label text, int seconds);

    /// <summary>Counts in a text from one amount to another, framed by two others.</summary>
    void CountNumbers(Label text, long from, long to, float duration, string prefix, string suffix);

    /// <param name="clipName">A sound of the feature's skin.</param>
    /// <param name="loop">Plays it as music.</param>
    void PlaySound(string clipName, bool loop = false);

    void PlaySound(Sound? clip, bool loop = false);

    void StopSound(string clipName);

    void StopSound(Sound clip);

    void ReportEvent(string eventName, IReadOnlyDictionary<string, object?> eventParameters, int? eventId = null);

    /// <summary>Messages of the server wait until <see cref="UnlockComms"/>.</summary>
    void LockComms();

    void UnlockComms();

    /// <summary>False when there is none; all these values belong to the present player.</summary>
    bool LoadKeyValue(string key);

    void SaveKeyValue(string key, bool value);

    int LoadIntValue(string key);

    void SaveIntValue(string key, int value);

    float LoadFloatValue(string key);

    void SaveFloatValue(string key, float value);

    void SaveLongValue(string key, long value);

    long LoadLongValue(string key);

    void SaveStringValue(string key, string value);

    string LoadStringValue(string key);

    Routine StartRoutine(IEnumerator routine);

    void StopRoutine(Routine handle);

    /// <summary>Stops those that were started here.</summary>
    void StopAllRoutines();
}

/// <summary>The kind of prize to which goods belong.</summary>
public enum eGoodsPrize
{
    tier = 0,
    tierCollection = 1,
    plan = 2,
    planCollection = 3,
    character = 4,
    miniJackpot = 5,
    snake = 6,
    box = 7,
    wheel = 8,
    gacha = 9,
}
