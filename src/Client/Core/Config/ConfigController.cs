using System.Text;

namespace Kestrune.Client.Core;

/// <summary>Downloads the configuration document at every start, and passes its values on to the models.</summary>
public class ConfigController
{
    /// <summary>The seconds after which a failed download of the configuration isn't repeated, and the player is told.</summary>
    private const double LongestDownload = 45;

    /// <summary>The seconds between two attempts to download the configuration.</summary>
    private const float Pause = 0.2f;

    private double _start;

    public IPromise<Result<string>> DownloadConfig()
    {
        _start = Scene.Current.Clock.RealTime;
        Bg.ReportEvent(BgTrackedEvent.LoadXMLStart);
        var settings = Bg.initParams.configXML;
        if (settings.useLocal && !BgConsts.IsProdcution)
            return ReadLocal(settings.localXMLPath);
        var path = $"{Bg.M.comms.url.xmlConfig}config.xml?ver={Bg.consts.version.code}&t={Now.Seconds * 1000}";
        return Download(path, 0, settings.maxLoadAttempts);
    }

    /// <summary>
    /// Downloads the configuration, in several attempts if need be. The result is the text, or the last failure.
    /// </summary>
    public IPromise<Result<string>> Download(string filePath, int currentNumTry, int maxNumTry)
    {
        var attempt = $" tryNum:{currentNumTry}/{maxNumTry}";
        Bg.Report($"Loading remote config xml:{filePath}{attempt}");
        return LoaderTools
            .LoadTextFile(filePath)
            .Then(text =>
                string.IsNullOrEmpty(text)
                    ? new Exception($"recevied empty config from server at:{filePath}{attempt}")
                    : Result<string>.Success(text)
            )
            .Catch(error =>
                (Result<string>)
                    new Exception($"config download excpetion at:{filePath}{attempt} exception:{error.Message}")
            )
            .Then(result =>
            {
                var passed = Scene.Current.Clock.RealTime - _start;
                if (result.isSuccess || currentNumTry >= maxNumTry || passed > LongestDownload)
                    return Promise.Resolved(result);
                Bg.ReportError($"config error:{result.error!.Message}");
                return Timer.Delay(Pause).Then(() => Download(filePath, currentNumTry + 1, maxNumTry));
            });
    }

    /// <exception cref="FormatException">
    /// The game servers are missing, or a number is malformed. In both cases, the remaining values aren't applied.
    /// </exception>
    public void ProcessConfig(ConfigData.Config config)
    {
        Bg.Report("ConfigController ProcessConfig Start");
        ProcessServerList(config.ServerList ?? throw new FormatException("The configuration names no game servers."));
        new ConfigValues(config).Apply();
        if (config.DynamicAssetsVersions is { } versions)
            Bg.M.dynamicAssetVersions.ParseVersionsMap(
                versions.DynamicAssetVersionList.Select(v => KeyValuePair.Create(v.AssetName!, v.Version!))
            );
        Bg.M.isNewPiggy = config.PiggyVersion?.Version == "1";
    }

    /// <summary>Reads the configuration from a file, with which developers can try another one.</summary>
    private static IPromise<Result<string>> ReadLocal(string path)
    {
        Bg.Report($"using embeded config xml:{path}");
        return LoaderTools
            .LoadFromResourceFolder(path, Encoding.UTF8.GetString)
            .Then(Result<string>.Success)
            .Catch(error => (Result<string>)error);
    }

    private static void ProcessServerList(ConfigData.ServerList list) =>
        Bg.M.comms.serverInfo = [
            .. list.Server.Select(server =>
            {
                var port = server.Port!.ToInt();
                return new CommsModel.ServerInfo(
                    server.Id!,
                    BgConsts.IsQA && Bg.M.comms.qaOverrideServerHost is { Length: > 0 } host ? host : server.Host!,
                    port,
                    server.WsPort.ToIntOrDefault(port + 1)
                );
            }),
        ];
}
