namespace Kestrune.Client.Common;

/// <summary>
/// Lets a feature show goods and give them to the player. Implemented by the program in which the feature runs.
/// </summary>
public interface IGoodsGameAdapter
{
    /// <param name="callback">Called with the views of the goods, or with null when the program can't show goods.</param>
    /// <param name="location">The name of the place where the goods are shown.</param>
    void PopulateGoods(QuillmarGoodsList goods, Action<List<Node>?>? callback, string location);

    void PopulateGoods(QuillmarGoodsList goods, Node container, Action<List<Node>?>? callback, string location);

    /// <summary>
    /// Called when the player has claimed goods, for the program to show them. The callback tells the feature that the player has
    /// seen them.
    /// </summary>
    void OnGoodsClaimed(QuillmarGoodsList goods, Node? parent, Action? callback, bool playAnimation);
}

/// <summary>Plays the sounds of a feature. Implemented by the program in which the feature runs.</summary>
public interface ISoundsGameAdapter
{
    void PlayAudioClip(Sound audioClip, bool loop);

    void PlayAudioClip(string soundName, bool loop);

    void StopAudioClip(Sound audioClip);

    void StopAudioClip(string soundName);
}

/// <summary>
/// Gives a feature the player's data, and takes its reports. Implemented by the program in which the feature runs.
/// </summary>
public interface IGeneralGameAdapter
{
    string? GetLoginToken();

    /// <summary>The address from which features load their content.</summary>
    string? GetCdnBasePath();

    /// <summary>Called when the player has logged in elsewhere, so that the feature's commands are refused.</summary>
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
