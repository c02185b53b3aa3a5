/*
 * Reads and writes small values through Store, the scene's Preferences object, which
 * PreferencesSaver saves to the disk. Keys that pass through Own start with user_id and belong to
 * one player; the others are shared by the device. So user_id has to be set before a player's
 * values are used, and changing it switches to other values without moving any. The device id is
 * also held in a field, which CalcDeviceIdAsync fills.
 */
using System.Globalization;

namespace Kestrune.Client.Util;

/// <summary>Stores small values on this device, such as the volume of the music.</summary>
public sealed class StateController : Component
{
    private const int PlatformCode = 2;
    private const int GeneratedLength = 26;

    private string m_deviceId = "";

    public static StateController? Instance => Scene.CurrentOrNull?.Single<StateController>();

    /// <summary>
    /// The prefix of the keys under which the values of a player are stored; empty when all players of this device share them.
    /// </summary>
    public string user_id { get; set; } = "";

    /// <summary>
    /// A value of 42 gives the prefix "42_", so the music volume is stored under "42_Music".
    /// </summary>
    public int User_id
    {
        set => user_id = $"{value}_";
    }

    public Action<int>? OnQAEnvChanged { get; set; }

    private static Preferences Store => Scene.Current.Single(() => new Preferences());

    /// <summary>Finds the stored id of this device, or makes one, since a desktop has no advertising id.</summary>
    public void CalcDeviceIdAsync(Action? onReady)
    {
        // The key has no player prefix, so all players of this device get the same id.
        m_deviceId = Store.GetText("device_id");
        if (m_deviceId == "")
        {
            m_deviceId = "generated-" + StringExtensions.Random(GeneratedLength);
            Store.Set("device_id", m_deviceId);
        }
        // Runs before the method returns, in spite of the method's name; GetDeviceId has the id by
        // then.
        onReady?.Invoke();
    }

    public string GetDeviceId() => m_deviceId;

    public int GetPlatformCode() => PlatformCode;

    public void SaveMusic(float volume) => SavePercent("Music", volume);

    public void SaveSFX(float volume) => SavePercent("SFX", volume);

    public void SaveNotifications(int value) => Store.Set(Own("Notifications"), value);

    /// <summary>
    /// Takes whole percents, where SaveMusic and SaveSFX take fractions: 59 here equals 0.59 there.
    /// </summary>
    public void SaveSettings(int music, int sfx, int notifications)
    {
        Store.Set(Own("Music"), music);
        Store.Set(Own("SFX"), sfx);
        SaveNotifications(notifications);
    }

    public float GetMusicSetting() => Store.GetInt(Own("Music")) / 100f;

    /// <summary>
    /// Gives 0.6 until a volume is stored.
    /// </summary>
    public float GetSFXSetting() => Store.GetInt(Own("SFX"), 60) / 100f;

    /// <summary>
    /// Only 1 means on, and a player who has never chosen counts as on.
    /// </summary>
    public bool GetNotificationSetting() => Store.GetInt(Own("Notifications"), 1) == 1;

    public void SaveFakeMulti(int value) => Store.Set("FakeMulti", value);

    public bool GetFakeMultiSetting() => Store.GetInt("FakeMulti", 1) == 1;

    public int GetHintClickedCount(int id) => Store.GetInt(Own($"HintClicked{id}"));

    public void IncHintClickedCount(int id) => StoreUserIntValue($"HintClicked{id}", 1, incremental: true);

    public int GetHintCancelledClickedCount(int id) => Store.GetInt(Own($"HintCancelledClicked{id}"));

    public void IncHintCancelledClickedCount(int id) =>
        StoreUserIntValue($"HintCancelledClicked{id}", 1, incremental: true);

    public void StoreInternalPackageIdByExtId(string extId, string packageId) =>
        Store.Set(Own("PurchaseDataExtId" + extId), packageId);

    public string GetInternalPackageIdByExtId(string extId) => Store.GetText(Own("PurchaseDataExtId" + extId));

    public void DeleteInternalPackageIdByExtId(string extId) => Store.Delete(Own("PurchaseDataExtId" + extId));

    public void StoreInternalPackageIdByTransId(string transId, string packageId) =>
        Store.Set(Own("PurchaseDataTransId" + transId), packageId);

    public string GetInternalPackageIdByTransId(string transId) => Store.GetText(Own("PurchaseDataTransId" + transId));

    public void DeleteInternalPackageIdByTransId(string transId) => Store.Delete(Own("PurchaseDataTransId" + transId));

    public void StoreInvoiceIdByExtId(string extId, int invoiceId) =>
        Store.Set(Own("InvoiceIdByExtId" + extId), invoiceId);

    public int GetInvoiceIdByExtId(string extId) => Store.GetInt(Own("InvoiceIdByExtId" + extId));

    public void DeleteInvoiceIdByExtId(string extId) => Store.Delete(Own("InvoiceIdByExtId" + extId));

    /// <summary>
    /// Rewrites the whole list with the new id at its end: "3,7" and 9 give "3,7,9". Duplicates are
    /// kept.
    /// </summary>
    public void AddSystemNotificationsId(int id, int systemNotifId) =>
        Store.Set(
            Own($"_SystemNotifications_{id}"),
            string.Join(',', [.. GetSystemNotificationsIds(id), systemNotifId])
        );

    public List<int> GetSystemNotificationsIds(int id)
    {
        var stored = Store.GetText(Own($"_SystemNotifications_{id}"));
        // Splitting an empty text gives one empty piece, not none, so this case must be handled
        // before the conversion to numbers.
        return stored == "" ? [] : [.. stored.Split(',').Select(StringExtensions.ToInt)];
    }

    public void DeleteSystemNotificationsIds(int id) => Store.Delete(Own($"_SystemNotifications_{id}"));

    /// <summary>
    /// The key is used as given, without user_id, so it mustn't equal another key of the device,
    /// such as "QA_Server".
    /// </summary>
    public void SetAppleUserValue(string key, string value) => Store.Set(key, value);

    public string GetAppleUserValue(string key) => Store.GetText(key);

    public void DeleteAppleUserKey(string key) => Store.Delete(key);

    /// <summary>
    /// When incremental, value is added to the stored number: 2 stored and 1 given makes 3.
    /// Otherwise it replaces the number.
    /// </summary>
    public void StoreUserIntValue(string key, int value, bool incremental) =>
        Store.Set(Own(key), incremental ? ExtractUserIntValue(key) + value : value);

    public int ExtractUserIntValue(string key) => Store.GetInt(Own(key));

    /// <summary>Sets a stored flag of the player. Returns whether the flag was set before.</summary>
    public bool CheckAndSet(string key)
    {
        // Must be read before the flag is written. Only 1 counts as set, so a counter of 2 under
        // this key would return false and become 1.
        var wasSet = ExtractUserIntValue(key) == 1;
        Store.Set(Own(key), 1);
        return wasSet;
    }

    public void SetQAEnvironment(int index)
    {
        Store.Set("QA_Env_index", index);
        // Called after storing, so a handler that calls GetQAEnvironment sees the new index. It is
        // called even if the index is unchanged.
        OnQAEnvChanged?.Invoke(index);
    }

    public int GetQAEnvironment() => Store.GetInt("QA_Env_index", 1);

    public void SaveQAServerSetting(int index)
    {
        LoggerController.Instance?.Log($"Selected QA Server: {index}");
        Store.Set("QA_Server", index);
    }

    public int LoadQAServerSetting() => Store.GetInt("QA_Server", 1);

    /// <summary>
    /// Clears the values of all players and the stored device id. GetDeviceId keeps returning the
    /// old id until CalcDeviceIdAsync runs again and makes a new one.
    /// </summary>
    public void DeleteData() => Store.DeleteAll();

    protected override void OnCreate()
    {
        if (Instance == null)
            Scene.SetSingle(this);
    }

    private void SavePercent(string name, float volume)
    {
        // Calculated as a decimal, since as a binary fraction, 0.59 of a hundred is 58.
        var percent = (int)((decimal)volume * 100);
        // The cast cuts off fractions, so 0.255 is stored as 25. The range isn't limited: 1.5
        // becomes 150.
        Store.Set(Own(name), percent);
        LoggerController.Instance?.Log($"Save{name}: {percent.ToString(CultureInfo.InvariantCulture)}");
    }

    /// <summary>
    /// Adds no separator; the underscore comes from the setter of User_id, so a user_id set
    /// directly must bring its own.
    /// </summary>
    private string Own(string key) => user_id + key;
}
