namespace Kestrune.Client.Common;

/// <summary>What a host does with the goods of a feature.</summary>
public interface IGoodsGameAdapter
{
    /// <param name="goods">What is shown.</param>
    /// <param name="callback">Gets the views.</param>
    /// <param name="location">Names the place of display.</param>
    void PopulateGoods(QuillmarGoodsList goods, Action<List<Node>?>? callback, string location);

    void PopulateGoods(QuillmarGoodsList goods, Node container, Action<List<Node>?>? callback, string location);

    /// <summary>Counts goods, and calls back when that is done and seen.</summary>
    void OnGoodsClaimed(QuillmarGoodsList goods, Node? parent, Action? callback, bool playAnimation);
}

/// <summary>How a host plays the sounds of a feature.</summary>
public interface ISoundsGameAdapter
{
    void PlayAudioClip(Sound audioClip, bool loop);

    void PlayAudioClip(string soundName, bool loop);

    void StopAudioClip(Sound audioClip);

    void StopAudioClip(string soundName);
}

/// <summary>What a feature learns of its player, and where it reports.</summary>
public interface IGeneralGameAdapter
{
    string? GetLoginToken();

    /// <summary>Where the content of features lies.</summary>
    string? GetCdnBasePath();

    void Relogin();

    /// <summary>Shows the player's face in a view.</summary>
    void InitializePlayerAvatar(Node playerAvatarObject);

    QuillmarFeatureUserData GetUserData();

    void HideLobby();

    void ShowLobby();

    void ReportEvent(string eventName, IReadOnlyDictionary<string, object?> eventData, int? eventId = null);

    /// <summary>The number of the program in the platform's store; -1 for none.</summary>
    int GetAppStoreID();
}

/// <summary>The player as features know him.</summary>
public readonly record struct QuillmarFeatureUserData(
    long ID,
    int Level,
    string Nickname,
    bool AllowedToPurchase,
    long CoinsBalance,
    int DaysSinceReg,
    bool IsPaying
);
