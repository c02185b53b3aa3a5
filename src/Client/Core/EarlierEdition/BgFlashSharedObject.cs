namespace Kestrune.Client.Core.EarlierEdition;

/// <summary>The values that are taken over from an earlier edition of the game; null where it has stored none.</summary>
public sealed class BgFlashSharedObject(SharedObject so)
{
    public string? deviceId { get; } = Text(so, "deviceId");

    public string? languageIso { get; } = Text(so, "clientLanguage");

    public bool? sfx { get; } = Switch(so, "fxSound");

    public bool? music { get; } = Switch(so, "bgSound");

    private static string? Text(SharedObject so, string name) =>
        FlashSharedObjectUtils.GetStringProperty(so, name, out var value) ? value : null;

    private static bool? Switch(SharedObject so, string name) =>
        FlashSharedObjectUtils.GetBoolProperty(so, name, out var value) ? value : null;
}
