namespace Kestrune.Client.Features.Slots;

/// <summary>Loads the content of a side game once, keeps it on the device, and shows the game over the lobby.</summary>
public sealed class DrovikMain : Component
{
    /// <summary>The number of the platform, by which the server chooses bundles.</summary>
    public const int PlatformInt = 2;

    private int _attempt;

    public static DrovikMain Instance => Scene.Current.Single<DrovikMain>()!;

    /// <summary>The address of the folder with the content of all games.</summary>
    public string AssetBundlePath { get; private set; } = "";

    public string[] GameAssetNames { get; set; } = [];

    /// <summary>The node in which the side game is shown, as its second child. The first one is always there.</summary>
    public Node? slot_target { get; set; }

    public Signal<float> OnLoadingProgress { get; } = new();

    /// <summary>Raised when a game was loaded (null), or with the error when that has failed.</summary>
    public Signal<Exception?> OnLoadingDone { get; } = new();

    private static ModularClass Module => ModularClass._Inst;

    public void Init(string server, string bundleFolder)
    {
        APIDomains.Current.MainWebDomain = server;
        AssetBundlePath = bundleFolder;
        SlotGameManager.Events.GameClosed.Remove(GameClosed);
        SlotGameManager.Events.GameClosed.Add(GameClosed);
    }

    public void StartGame(int game, int version, int machine) =>
        CheckIfHaveGame(GameAssetNames[game], version, machine);

    /// <summary>Opens a game. Its content is loaded from the server if the device doesn't have it.</summary>
    public void CheckIfHaveGame(string game, int version, int machine)
    {
        if (Module.SelectedGameName == game)
        {
            LoadScene();
            return;
        }
        Module.Unload();
        Load(game, version, machine, ++_attempt).DoneQuietly();
    }

    /// <summary>Closes the game, or breaks off loading it.</summary>
    public void DeleteSlot()
    {
        _attempt++;
        if (slot_target is not { IsDestroyed: false } stage)
            return;
        if (stage.Children.Count > 1)
            stage.Children[1].Destroy();
        stage.Active = false;
    }

    /// <summary>Deletes the stored content of a game, up to the given version.</summary>
    public void DeleteAllGames(string game, int latestVersion)
    {
        Module.SelectedGameName = "";
        Module.Unload();
        for (var version = 0; version <= latestVersion; version++)
            File.Delete(PathOf(game, version, BgSideGamesController.CUR_SLOT3_MACHINE_ID));
    }

    protected override void OnCreate() => Scene.SetSingle(this);

    private static string PathOf(string game, int version, int machine) =>
        Path.Combine(IOTools.GetPersistentDataPath() ?? Path.GetTempPath(), $"{game}_{machine}_{version}");

    private async IPromise Load(string game, int version, int machine, int attempt)
    {
        var path = PathOf(game, version, machine);
        try
        {
            if (!File.Exists(path))
                await DownLoadMiniGame(path, $"{AssetBundlePath}{PlatformInt}_{game}_{machine}_{version}");
            var bundle = await Package.Load(path, BgAssetsCollection.shipped);
            if (attempt != _attempt)
            {
                bundle.Dispose();
                return;
            }
            Module.SelectedGame = bundle;
            Module.SelectedGameName = game;
            LoadScene();
        }
        catch (Exception error)
        {
            // Invalid content is deleted, so that it is loaded from the server again the next time.
            if (error is ContentException)
            {
                Module.Unload();
                File.Delete(path);
            }
            if (attempt != _attempt)
                return;
            Module.SelectedGameName = "";
            OnLoadingDone.Raise(error);
        }
    }

    private IPromise DownLoadMiniGame(string path, string address)
    {
        Bg.Report($"DownLoadMiniGame:{address}");
        return LoaderTools
            .WebRequestPromise(
                address,
                bytes =>
                {
                    IOTools.Write(path, bytes);
                    return true;
                },
                OnLoadingProgress.Raise
            )
            .ToPromise();
    }

    private void LoadScene()
    {
        if (slot_target is not { IsDestroyed: false } stage)
            return;
        var template =
            Module.SelectedGame?.Template(Module.SelectedGameName)
            ?? throw new InvalidDataException($"there is no view '{Module.SelectedGameName}'");
        template.Create(stage, $"{Module.SelectedGameName}Game");
        stage.Active = true;
        OnLoadingDone.Raise(null);
    }

    private void GameClosed()
    {
        if (slot_target is { IsDestroyed: false } stage)
            stage.Active = false;
        Module.Unload();
    }
}
