using System.Globalization;
using Kestrune.Client.Core.EarlierEdition;

namespace Kestrune.Client.Core;

/// <summary>Creates the ids by which the server knows this device, and keeps them.</summary>
public class DeviceController
{
    private const string ZeroStart = "00000000-0000-0000";
    private const string ZeroId = "00000000-0000-0000-0000-000000000000";
    private const string AndroidId = "android_id";
    private const int IdLength = 20;
    private const int IdLength_v2 = 36;
    private const int MostIdLength = 64;

    private static LocalDataModel Store => Bg.M.localData;

    /// <summary>Loads the ids of this device, or creates them. Resolves when the model has them.</summary>
    public IPromise Init()
    {
        Bg.Report("DeviceController Init Start");
        ResolveInstallId();
        var advertiserId = LoadAdvertiserID();
        Bg.M.device.advertiserId = advertiserId;

        if (LoadDeviceId() == "")
            TakeOver(ResolveLegacyFlashData());
        // The stored id may be damaged, but the server must be able to read it.
        var id = SafeText.Clean(LoadDeviceId());
        if (id == "" || IsZero(id))
            SaveDeviceId(
                id = IsZero(advertiserId) ? $"b_{GenerateRandomId(IdLength - 2)}" : advertiserId.Max(IdLength)
            );
        Bg.M.device.SetDeviceId(Hidden(id));

        var id2 = SafeText.Clean(LoadDeviceId_v2());
        if (id2 is "" or ZeroId)
            SaveDeviceId_v2(id2 = advertiserId is "" or ZeroId ? GenerateGUID() : advertiserId.Max(IdLength_v2));
        Bg.M.device.SetDeviceId_v2(Hidden(id2));

        // If the ids were lost, the server would take this device for a new one at the next start.
        _ = Scene.Current.System<PreferencesSaver>().Save();
        return Promise.Resolved();
    }

    /// <summary>Reads the values that an earlier edition of the game has stored on this machine, as far as possible.</summary>
    public static BgFlashSharedObject ResolveLegacyFlashData()
    {
        var all = new SharedObject();
        foreach (var name in new[] { "deviceData", "KestruneBackgammonDataSnapshot" })
        {
            var loaded = FlashSharedObjectUtils.LoadSharedObject(name);
            if (loaded.isSuccess)
                all.values.AddRange(loaded.value!.values);
            else
                Bg.Report($"{loaded.error!.Message}");
        }
        return new BgFlashSharedObject(all);
    }

    public void ResolveInstallId()
    {
        if (!Store.HasProperty(Property.InstallID))
            Store.SaveString(Property.InstallID, Now.Local.Ticks.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>Loads the advertiser id. It is empty unless one was stored, since desktops have none.</summary>
    public string LoadAdvertiserID()
    {
        var id = Hidden(Store.LoadString(Property.AdvertiserID));
        Store.SaveString(Property.AdvertiserID, id);
        return id;
    }

    public string LoadDeviceId() => Store.LoadString(Property.DeviceID);

    public void SaveDeviceId(string id) => Store.SaveString(Property.DeviceID, id);

    public void DeleteDeviceId() => Store.DeleteKey(Property.DeviceID);

    public string LoadDeviceId_v2() => Store.LoadString(Property.DeviceID_v2);

    public void SaveDeviceId_v2(string id) => Store.SaveString(Property.DeviceID_v2, id);

    /// <summary>The id that a phone would have. On a desktop, it is a random text that is created once and kept.</summary>
    public string GetAndroidDeviceId()
    {
        if (!Store.HasProperty(AndroidId))
            Store.SaveString(AndroidId, GenerateRandomId(16).ToLowerInvariant());
        return Hidden(Store.LoadString(AndroidId));
    }

    /// <summary>Creates a text of random letters and digits that can't be guessed.</summary>
    public static string GenerateRandomId(int length) => StringExtensions.Random(length);

    public static string GenerateGUID() => Guid.NewGuid().ToString();

    /// <summary>
    /// Takes over the device's id, the language and the sound settings from an earlier edition of the game. Without an id,
    /// nothing is taken over.
    /// </summary>
    private void TakeOver(BgFlashSharedObject earlier)
    {
        if (SafeText.Clean(earlier.deviceId) is not { Length: > 0 and <= MostIdLength } id)
            return;
        SaveDeviceId(Hidden(id));
        Bg.Report("Device Restored device id from legacy flash shared object");
        if (TextModel.languages.ContainsKey(earlier.languageIso ?? ""))
            Store.SaveString(Property.ClientLang, earlier.languageIso!);
        Bg.C.sound.bgMusicOn = earlier.music ?? Bg.C.sound.bgMusicOn;
        Bg.C.sound.fxSoundOn = earlier.sfx ?? Bg.C.sound.fxSoundOn;
    }

    private static bool IsZero(string id) => id == "" || id.StartsWith(ZeroStart, StringComparison.Ordinal);

    private static string Hidden(string id)
    {
        Secrets.Current.Add(id);
        return id;
    }
}
