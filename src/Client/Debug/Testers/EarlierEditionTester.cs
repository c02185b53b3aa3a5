using Kestrune.Client.Core.EarlierEdition;

namespace Kestrune.Client.Debug;

/// <summary>Cheats that show what an earlier edition of the game has stored on this machine.</summary>
[CheatClass("Earlier Edition")]
public static class EarlierEditionTester
{
    private const string DeviceData = "deviceData";

    /// <summary>The number of paths that are checked: the earlier edition's file, and the folders above it.</summary>
    private const int Depth = 5;

    /// <summary>
    /// Logs the names of the values that the earlier edition has stored, and the last characters of its texts. Whole texts
    /// could give access to the player's account.
    /// </summary>
    [CheatMethod]
    public static void LogSharedObject()
    {
        var place = FlashSharedObjectUtils.FindPlace(DeviceData);
        for (var depth = 0; depth < Depth && place != null; depth++, place = Path.GetDirectoryName(place))
            Bg.Report($"SharedObject {place} exists:{Path.Exists(place)}");
        var stored = FlashSharedObjectUtils.LoadSharedObject(DeviceData);
        if (!stored.isSuccess)
        {
            Bg.Report($"SharedObject {stored.error!.Message}");
            return;
        }
        foreach (var value in stored.value!.values)
            Bg.Report($"SharedObject key:{value.key} type:{(int)value.type} stringVal:{EndOf(value.string_val)}");
    }

    /// <summary>The last two characters of a text that is secret as a whole.</summary>
    internal static string EndOf(string? text) => text is { Length: > 2 } ? $"…{text[^2..]}" : "";
}
