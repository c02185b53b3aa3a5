using System.Globalization;
using System.Text.Json.Nodes;

namespace Kestrune.Client.Util;

/// <summary>
/// Settings that a server can change without a new version of the program. A setting may be a list of pairs
/// <c>[condition, value]</c>: the first pair whose condition holds for this platform and version counts.
/// </summary>
public abstract class LocalDataController : Component
{
    private const int NotSet = -1;

    private Dictionary<string, JsonNode?> m_settings = [];
    private int m_app_version = NotSet;
    private bool mIsSettingsLoaded;
    private Action? mOnRemoteSettingsLoaded;

    public static LocalDataController? Instance => Scene.CurrentOrNull?.Single<LocalDataController>();

    public int AppVersion
    {
        set => m_app_version = value;
    }

    public bool Show_message_debug { get; protected set; } = true;

    /// <summary>
    /// Called when the settings have arrived. If they are there already, a new callback is called at once, and all earlier
    /// callbacks are called again.
    /// </summary>
    public Action? OnRemoteSettingsLoaded
    {
        get => mOnRemoteSettingsLoaded;
        set
        {
            mOnRemoteSettingsLoaded = value;
            if (mIsSettingsLoaded)
                value?.Invoke();
        }
    }

    /// <exception cref="InvalidOperationException">The program's version isn't known yet.</exception>
    public string GetSetting(string key, string defaultValue)
    {
        CheckVersion();
        if (!m_settings.TryGetValue(key, out var setting) || setting == null)
            return defaultValue;
        if (setting is not JsonArray choices)
            return Text(setting);
        foreach (var choice in choices)
            if (Holds((string)choice![0]!))
                return Text(choice[1]);
        return defaultValue;
    }

    public int GetSettingAsInt(string key, int defaultValue) =>
        GetSetting(key, defaultValue.ToString(CultureInfo.InvariantCulture)).ToInt();

    public bool GetSettingAsBool(string key, bool defaultValue) => GetSetting(key, $"{defaultValue}").ToBool();

    public List<T>? GetSettingList<T>(string key, List<T>? defaultValue)
    {
        CheckVersion();
        return m_settings.GetValueOrDefault(key) is JsonArray values
            ? [.. values.Select(value => TryConvert<T>(Text(value)))]
            : defaultValue;
    }

    public Dictionary<string, T>? GetSettingDictionary<T>(string key, Dictionary<string, T>? defaultValue)
    {
        CheckVersion();
        return m_settings.GetValueOrDefault(key) is JsonObject values
            ? values.ToDictionary(entry => entry.Key, entry => TryConvert<T>(Text(entry.Value)))
            : defaultValue;
    }

    /// <summary>Converts a text to a value of a type. Returns the type's default when that isn't possible.</summary>
    public static T TryConvert<T>(string text)
    {
        try
        {
            return (T)System.ComponentModel.TypeDescriptor.GetConverter(typeof(T)).ConvertFromInvariantString(text)!;
        }
        catch (Exception error) when (error is ArgumentException or FormatException or NotSupportedException)
        {
            return default!;
        }
    }

    /// <summary>The names of countries, by their codes of two letters.</summary>
    protected virtual IReadOnlyDictionary<string, string> m_countries_table { get; } = new Dictionary<string, string>();

    public string GetCountryNameByCode(string code) => m_countries_table.GetValueOrDefault(code, "N/A");

    /// <summary>Replaces the settings, and calls <see cref="OnRemoteSettingsLoaded"/>.</summary>
    public void SetSettings(JsonObject settings)
    {
        m_settings = settings.ToDictionary(entry => entry.Key, entry => entry.Value);
        mIsSettingsLoaded = true;
        mOnRemoteSettingsLoaded?.Invoke();
    }

    protected override void OnCreate()
    {
        if (Instance == null)
            Scene.SetSingle<LocalDataController>(this);
    }

    private void CheckVersion()
    {
        if (m_app_version == NotSet)
            throw new InvalidOperationException("app version not set");
    }

    /// <summary>
    /// Whether the condition of a setting holds. <c>and|900</c>, for instance, holds on the platform "and", which is this one,
    /// from version 900 of the program on.
    /// </summary>
    private bool Holds(string condition) =>
        condition
            .Split('|')
            .All(word =>
                word switch
                {
                    "and" => true,
                    "ios" or "web" => false,
                    _ => !int.TryParse(word, CultureInfo.InvariantCulture, out var version) || m_app_version >= version,
                }
            );

    private static string Text(JsonNode? value) =>
        value is JsonValue ? value.ToString()
        : value == null ? ""
        : throw new FormatException($"a setting is no plain value: {value.ToJsonString()}");
}
