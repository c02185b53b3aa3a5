namespace Kestrune.Client.Common;

/// <summary>Shows goods for a feature, and gives them to the player. The program around the feature implements it.</summary>
public interface IGoodsGameAdapter
{
    /// <param name="goods">The goods to show.</param>
    /// <param name="callback">Called with the views, or with null when the program can't show goods.</param>
    /// <param name="location">The name of the place where the goods are shown.</param>
    void PopulateGoods(QuillmarGoodsList goods, Action<List<Node>?>? callback, string location);

    void PopulateGoods(QuillmarGoodsList goods, Node container, Action<List<Node>?>? callback, string location);

    /// <summary>
    /// Called when the player has claimed goods: adds them to what the program shows, and calls back when the player has seen it.
    /// </summary>
    void OnGoodsClaimed(QuillmarGoodsList goods, Node? parent, Action? callback, bool playAnimation);
}

/// <summary>Plays the sounds of a feature. The program around the feature implements it.</summary>
public interface ISoundsGameAdapter
{
    void PlayAudioClip(Sound audioClip, bool loop);

    void PlayAudioClip(string soundName, bool loop);

    void StopAudioClip(Sound audioClip);

    void StopAudioClip(string soundName);
}

/// <summary>Gives a feature the player's data, and takes its reports. The program around the feature implements it.</summary>
public interface IGeneralGameAdapter
{
    string? GetLoginToken();

    /// <summary>The address of the features' content.</summary>
    string? GetCdnBasePath();

    void Relogin();

    /// <summary>Shows the player's picture in a view.</summary>
    void InitializePlayerAvatar(Node playerAvatarObject);

    QuillmarFeatureUserData GetUserData();

    void HideLobby();

    void ShowLobby();

    void ReportEvent(string eventName, IReadOnlyDictionary<string, object?> eventData, int? eventId = null);

    /// <summary>The id of the program in the platform's store; -1 when it has none.</summary>
    int GetAppStoreID();
}

/// <summary>The data of the player that features may know.</summary>
public readonly record struct QuillmarFeatureUserData(
    long ID,
    int Level,
    string Nickname,
    bool AllowedToPurchase,
    long CoinsBalance,
    int DaysSinceReg,
    bool IsPaying
);
