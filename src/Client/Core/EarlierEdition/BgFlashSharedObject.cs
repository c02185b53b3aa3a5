namespace Kestrune.Client.Core.EarlierEdition;

/// <summary>What is taken over from the earlier edition; what it hadn't stored is null.</summary>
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
