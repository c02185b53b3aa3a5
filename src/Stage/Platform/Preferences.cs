using System.Globalization;
using System.Text.Json;

namespace Kestrune.Stage;

/// <summary>
/// Small values that are kept when the program ends, in one file. It is written under another name and then renamed, so that a
/// crash leaves either the old or the new values. A copy, written first, replaces a damaged file.
/// </summary>
public sealed class Preferences
{
    private readonly string? _file;
    private readonly Dictionary<string, string> _values;
    private volatile bool _changed;
    private Task _saving = Task.CompletedTask;

    /// <param name="file">The file to use; null keeps the values in memory only.</param>
    public Preferences(string? file = null)
    {
        _file = file;
        _values = Read(file);
    }

    /// <summary>
    /// Whether a value has changed since the last <see cref="Save"/>, or saving has failed. Always false without a file.
    /// </summary>
    public bool HasChanges => _changed && _file != null;

    public bool Has(string key) => _values.ContainsKey(key);

    public string GetText(string key, string fallback = "") => _values.GetValueOrDefault(key, fallback);

    public int GetInt(string key, int fallback = 0) =>
        int.TryParse(_values.GetValueOrDefault(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value)
            ? value
            : fallback;

    public float GetFloat(string key, float fallback = 0) =>
        float.TryParse(_values.GetValueOrDefault(key), NumberStyles.Float, CultureInfo.InvariantCulture, out var value)
            ? value
            : fallback;

    public void Set(string key, string value)
    {
        if (_values.TryGetValue(key, out var known) && known == value)
            return;
        _values[key] = value;
        _changed = true;
    }

    public void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public void Set(string key, float value) => Set(key, value.ToString("R", CultureInfo.InvariantCulture));

    public void Delete(string key) => _changed |= _values.Remove(key);

    /// <param name="except">Says of a key whether its value is kept; null keeps none.</param>
    public void DeleteAll(Predicate<string>? except = null)
    {
        foreach (var key in _values.Keys.Where(key => except?.Invoke(key) != true).ToList())
            Delete(key);
    }

    /// <summary>
    /// Writes all values to the file if any has changed since the last time. Another thread does this, after any earlier
    /// save.
    /// </summary>
    public Task Save()
    {
        if (!_changed || _file == null)
            return _saving;
        var values = JsonSerializer.SerializeToUtf8Bytes(_values);
        _changed = false;
        return _saving = _saving.ContinueWith(_ => Write(_file, values), TaskScheduler.Default);
    }

    private void Write(string file, byte[] values)
    {
        try
        {
            WriteOne(CopyOf(file), values);
            WriteOne(file, values);
        }
        catch (Exception)
        {
            _changed = true;
            throw;
        }
    }

    private static void WriteOne(string file, byte[] values)
    {
        var beside = file + ".new";
        using (var stream = new FileStream(beside, OwnersFile()))
        {
            stream.Write(values);
            stream.Flush(flushToDisk: true);
        }
        Replace(file, beside);
    }

    /// <summary>
    /// Replaces a file by another one. On Windows this fails while any program reads the old file, as virus scanners and backups do for
    /// a moment.
    /// </summary>
    private static void Replace(string file, string by)
    {
        for (var attempts = OperatingSystem.IsWindows() ? 10 : 1; ; attempts--)
            try
            {
                File.Move(by, file, overwrite: true);
                return;
            }
            catch (Exception error) when (attempts > 1 && error is (IOException or UnauthorizedAccessException))
            {
                Thread.Sleep(100);
            }
    }

    /// <summary>
    /// Options for a file that only its owner can read, since the values may let others sign in as the player. On Windows the
    /// folder itself is private.
    /// </summary>
    private static FileStreamOptions OwnersFile()
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return options;
    }

    private static string CopyOf(string file) => file + ".copy";

    private static Dictionary<string, string> Read(string? file) =>
        file == null ? [] : ReadOne(file) ?? ReadOne(CopyOf(file)) ?? [];

    /// <returns>The values in a file; null when it doesn't exist or is damaged. A damaged file is renamed.</returns>
    private static Dictionary<string, string>? ReadOne(string file)
    {
        if (!File.Exists(file))
            return null;
        try
        {
            var values =
                JsonSerializer.Deserialize<Dictionary<string, string?>>(File.ReadAllText(file))
                ?? throw new JsonException("There is nothing in it.");
            return values.Where(entry => entry.Value != null).ToDictionary(entry => entry.Key, entry => entry.Value!);
        }
        catch (JsonException)
        {
            File.Move(file, file + ".broken", overwrite: true);
            return null;
        }
    }
}
