using System.Text.Json;
using System.Text.RegularExpressions;

namespace Kestrune.Client.Core;

/// <summary>Values that the client keeps on this device between two runs, by the names of properties.</summary>
public partial class LocalDataModel
{
    public const string HOST_ID = "kestrunebg_";

    private readonly Preferences _store = Scene.Current.Single(() => new Preferences());

    public LocalDataModel()
    {
        Scene.Current.System<PreferencesSaver>();
    }

    public string userId { get; set; } = "";

    public string GetKey(string property) => HOST_ID + userId + property;

    /// <summary>Whether a value is stored under a key: a prefix and the name of a property.</summary>
    public bool HasKey(string key) => _store.Has(key);

    public bool HasProperty(string property) => HasKey(GetKey(property));

    public string LoadString(string property, string defaultValue = "") =>
        _store.GetText(GetKey(property), defaultValue);

    public int LoadInt(string property, int defaultValue = 0) => _store.GetInt(GetKey(property), defaultValue);

    public float LoadFloat(string property, float defaultValue = 0) => _store.GetFloat(GetKey(property), defaultValue);

    public bool LoadBool(string property, bool defaultValue = false) =>
        HasProperty(property) ? LoadInt(property) != 0 : defaultValue;

    public void SaveString(string property, string? value) => _store.Set(GetKey(property), value ?? "");

    public void SaveInt(string property, int value) => _store.Set(GetKey(property), value);

    public void SaveFloat(string property, float value) => _store.Set(GetKey(property), value);

    public void SaveBool(string property, bool value) => SaveInt(property, value.ToInt());

    public void DeleteKey(string property) => _store.Delete(GetKey(property));

    /// <summary>
    /// Deletes all stored values except those of other players on this device, and a few of the device itself, such as the
    /// language and the sound settings.
    /// </summary>
    public void ForgetPlayer(long player)
    {
        Property[] ofDevice =
        [
            Property.DeviceID,
            Property.DeviceID_v2,
            Property.AdvertiserID,
            Property.InstallID,
            Property.ClientLang,
            Property.Music,
            Property.Sfx,
            Property.Notifications,
            Property.AnalyticsConsent,
        ];
        HashSet<string> kept = [.. ofDevice.Select(property => GetKey(property))];
        _store.DeleteAll(except: key => kept.Contains(key) || IsOfAnother(key, player));
    }

    /// <summary>
    /// Whether a key holds another player's id, as the keys of all settings do that each player has. Ids have at least four digits.
    /// The number of a payment can look like one, too, but a purchase whose note is lost is still known by its product.
    /// </summary>
    private static bool IsOfAnother(string key, long player)
    {
        var ids = Ids().Matches(key);
        return ids.Count > 0 && !ids.Any(id => id.Value == $"{player}");
    }

    [GeneratedRegex(@"\d{4,}")]
    private static partial Regex Ids();

    public void SaveObject<T>(string property, T record) => SaveString(property, JsonSerializer.Serialize(record));

    public T? LoadObject<T>(string property, T? defaultValue = default) =>
        Parse(LoadString(property), property, defaultValue);

    /// <summary>Stores a record for the player who is logged in; null deletes it.</summary>
    public void SaveForPlayer<T>(string property, T? record)
        where T : class
    {
        if (record == null)
            DeleteKey(OfPlayer(property));
        else
            SaveObject(OfPlayer(property), record);
    }

    /// <summary>The record that is stored for the player who is logged in; null without one.</summary>
    public T? LoadForPlayer<T>(string property)
        where T : class => LoadObject<T>(OfPlayer(property));

    private static string OfPlayer(string property) => $"{property}_{Bg.M.player.user_id}";

    /// <summary>Stores a text that can only be read with this device's key.</summary>
    public void SaveEcryptedString(string property, string? value)
    {
        SaveString(property, string.IsNullOrEmpty(value) ? "" : Vault.Current.Lock(value));
        Bg.Report($"CachedFbId SaveEcryptedString {property}");
    }

    public string? LoadEcryptedString(string property, string? defaultValue = null)
    {
        if (!HasProperty(property))
            return defaultValue;
        var value = Vault.Current.Unlock(LoadString(property));
        Bg.Report($"CachedFbId LoadEcryptedString {property}");
        return value;
    }

    public void SaveEncryptedObject<T>(string property, T? record)
    {
        try
        {
            SaveEcryptedString(property, record == null ? null : JsonSerializer.Serialize(record));
        }
        catch (NotSupportedException error)
        {
            Bg.ReportError(Failure("Failed to Save Encrypted object", typeof(T), property, error));
        }
    }

    public T? LoadEncryptedObject<T>(string property, T? defaultValue = default) =>
        Parse(LoadEcryptedString(property), property, defaultValue);

    private static T? Parse<T>(string? json, string property, T? defaultValue)
    {
        if (string.IsNullOrEmpty(json))
            return defaultValue;
        try
        {
            return JsonSerializer.Deserialize<T>(json);
        }
        catch (JsonException error)
        {
            Bg.ReportError(Failure("Failed to load object", typeof(T), property, error));
            return defaultValue;
        }
    }

    private static string Failure(string what, Type type, string property, Exception error) =>
        $"{what} of type:{type.Name} for property:{property} reason:{error.Message}";
}
