using System.Collections;

namespace Kestrune.Client.Features.Framework;

/// <summary>
/// What a feature asks of the program around it: goods, texts, sounds, the queue of commands, values that are kept for the
/// player, and routines that end with the lounge.
/// </summary>
public interface IBaseFeature
{
    /// <summary>Shows an item for each good, from where <see cref="DeliverGoods"/> can let it fly.</summary>
    void PopulateGoods(Node container, QuillmarGoodsList goods, eGoodsPrize goodsPrize);

    /// <param name="container">The node that takes the items.</param>
    /// <param name="goods">The goods to show.</param>
    /// <param name="location">The name of the place where the goods are shown, by which a host can choose their looks.</param>
    void PopulateGoods(Node container, QuillmarGoodsList goods, string location);

    /// <inheritdoc cref="PopulateGoods(Node, QuillmarGoodsList, string)"/>
    void PopulateGoods(Node container, QuillmarGoodsList goods, string location, CurrencyFormat format);

    /// <summary>Shows goods: coins as a text, the others as items.</summary>
    /// <param name="mainContainer">The node that <see cref="DeliverGoods"/> gets later, for the coins as well.</param>
    /// <param name="coinsContainer">The node with the text for the coins.</param>
    /// <param name="otherGoodsContainer">The node that takes the other items.</param>
    /// <param name="goods">The goods to show.</param>
    /// <param name="location">The name of the place where the goods are shown, by which a host can choose their looks.</param>
    void PopulateGoodsCoinText(
        Node mainContainer,
        Node coinsContainer,
        Node otherGoodsContainer,
        QuillmarGoodsList goods,
        string location
    );

    /// <summary>Lets goods fly from their container to where they are counted, and ends when they are there.</summary>
    IEnumerator DeliverGoods(Node goodsContainer, QuillmarGoodsList goods);

    /// <summary>Delivers goods that were won. If the container doesn't show them, they are counted without flying.</summary>
    IEnumerator PayGoods(Node goodsContainer, QuillmarGoodsList goods) => DeliverGoods(goodsContainer, goods);

    /// <summary>Counts goods at once, without showing them.</summary>
    void UpdateGoods(QuillmarGoodsList goods);

    /// <summary>Writes the text with this key into a label. If there is no such text, the label stays as it is.</summary>
    void LocaliseText(Label text, string key);

    void LocaliseText(Label text, string key, params object?[] arguments);

    /// <summary>Writes how much time is left. The text doesn't count down by itself.</summary>
    void SetTimerText(Label text, int seconds);

    /// <summary>Counts from one number to another in a label, between a prefix and a suffix.</summary>
    void CountNumbers(Label text, long from, long to, float duration, string prefix, string suffix);

    /// <param name="clipName">The name of a sound in the feature's skin, or of one that all features share.</param>
    /// <param name="loop">Whether the sound is played again and again.</param>
    void PlaySound(string clipName, bool loop = false);

    void PlaySound(Sound? clip, bool loop = false);

    void StopSound(string clipName);

    void StopSound(Sound clip);

    void ReportEvent(string eventName, IReadOnlyDictionary<string, object?> eventParameters, int? eventId = null);

    /// <summary>Lets messages of the server wait until <see cref="UnlockComms"/>.</summary>
    void LockComms();

    void UnlockComms();

    /// <summary>Reads a value that is kept for the present player; false when there is none.</summary>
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

    /// <summary>Stops all routines that were started with <see cref="StartRoutine"/>.</summary>
    void StopAllRoutines();
}

/// <summary>The kind of prize to which goods belong. A host can choose their looks by it.</summary>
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
