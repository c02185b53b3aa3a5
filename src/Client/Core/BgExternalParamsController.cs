namespace Kestrune.Client.Core;

/// <summary>Reads the parameters of the link that has opened the program, and stores them in the models that need them.</summary>
public class BgExternalParamsController : ExternalParamsManager
{
    private static readonly Dictionary<string, Action<string>> Effects = new()
    {
        ["xmlVer"] = value => Bg.M.view.xmlVer = $"?ver={value}",
        ["assetVer"] = value => Bg.M.view.assetVer = $"?ver={value}",
        ["sndVer"] = value => Bg.M.view.sndVer = $"?ver={value}",
        ["avatarVer"] = value => Bg.M.view.avaterVer = $"?ver={value}",
        ["rbvo"] = OverrideBundles,
        ["ip"] = value => Bg.M.player.ip = value,
        ["sid"] = value => Bg.M.player.sid = value,
        ["cid"] = value => Bg.M.player.cid = value,
        ["agid"] = value => Bg.M.player.agid = value,
        ["adid"] = value => Bg.M.player.adid = value,
        ["isNew"] = value => Bg.M.player.webNew = value,
        ["ext_data"] = value => Bg.M.player.extData = value,
        ["bc"] = value => Bg.M.player.bonusCode = value,
        ["osrl"] = value => Bg.M.player.bonusCode = value,
        ["af_sub1"] = value => Bg.M.gifts.invitingPlayerFbid = value,
        ["mesId"] = value => Bg.M.player.messengerIdToSend = value,
        ["plm"] = value => Bg.M.device.webPlatfrom = value.ToInt(),
        ["qaidx"] = value => Bg.M.comms.qaOverrideIndex = value,
        ["serverhost"] = value => Bg.M.comms.qaOverrideServerHost = value,
    };

    public void Init()
    {
        Bg.Report("BgExternalParamsController Init Start");
        HandleParams();
        if (BgConsts.IsMobile)
            Bg.C.background.OnBackFromBackground += (_, _) => UpdateExternalParams();
    }

    public void HandleParams()
    {
        if (BgConsts.IsProdcution || !LocalDataInitParams())
            ReadLaunchUrl();
        ApplyParams();
    }

    private void ApplyParams()
    {
        try
        {
            ProcessExternalParams(m_queryParams);
        }
        catch (Exception error)
        {
            Bg.HandleError("BgExternalParamsController ProcessExternalParams error:", error);
        }
    }

    /// <summary>
    /// Reads the parameters that developers have put together in place of a link; false when there are none, or they were read
    /// already.
    /// </summary>
    public bool LocalDataInitParams()
    {
        var pairs = LaunchParamListContainer
            .Load()
            .launchParamsList.Where(param => param.enabled)
            .Select(param => $"{Uri.EscapeDataString(param.key)}={Uri.EscapeDataString(param.value)}")
            .ToArray();
        if (pairs.Length == 0)
            return false;
        var url = $"game://play?{string.Join('&', pairs)}";
        if (m_processedAppUrls.Contains(url))
            return false;
        Bg.Report($"BgExternalParamsController Simulated applicationURL:{url}");
        ReadUrl(url);
        return true;
    }

    /// <summary>Applies the parameters in the order of the link. The log has their names, but not their values.</summary>
    public void ProcessExternalParams(Dictionary<string, string>? externalParams)
    {
        if (externalParams == null)
        {
            Bg.Report("BgExternalParamsController Aborting ProcessExternalParams, no externalParams exist.");
            return;
        }
        Bg.Report($"BgExternalParamsController ProcessExternalParams:{string.Join(';', externalParams.Keys)}");
        foreach (var (name, value) in externalParams)
            Effects.GetValueOrDefault(name)?.Invoke(SafeText.Clean(value));
    }

    /// <summary>Applies the parameters of a link that was opened while the program runs.</summary>
    public void UpdateExternalParams()
    {
        if (LaunchAddress.Current is not { Length: > 0 } url || m_processedAppUrls.Contains(url))
            return;
        m_queryParams = null;
        Bg.C.bonus.KeepBonusCode();
        ReadLaunchUrl();
        ApplyParams();
        // The codes of a player who isn't logged in are sent after the login.
        if (Bg.M.player.userLogedIn)
            LobbyController.SendCodes();
    }

    public override void InitParamsWithPushUrl(string? launchUrl)
    {
        if (launchUrl == null)
            return;
        Bg.C.bonus.KeepBonusCode();
        ReadUrl(launchUrl, isEncoded: false);
        ProcessExternalParams(m_queryParams);
        // The login fails only when the connection ends, and the player is told of that.
        if (Bg.M.player.userLogedIn)
            Bg.C.lobby.LoginRequest(true).DoneQuietly();
    }

    public bool IsGameRoom() => GetParam("force_gameroom") == "true";

    /// <summary>Sets the version of the bundles. One that could lead to another address is ignored.</summary>
    private static void OverrideBundles(string version)
    {
        if (version.All(c => char.IsAsciiLetterOrDigit(c) || c is '.' or '-' or '_') && !version.Contains(".."))
            Bg.M.view.remoteBundlesVersionOverride = version;
    }
}
