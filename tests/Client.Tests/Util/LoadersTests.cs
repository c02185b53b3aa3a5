/*
 * Runs the loaders, the storage on disk and the bundle code against real local servers and a
 * temporary folder. The constructor starts one GameServer whose data lies in that folder, and
 * Restart swaps the Headless stage for a new one over the same folder, so memory is lost while the
 * disk stays. Loads settle while the stage runs, so Await and RunUntilReal keep it running until a
 * promise leaves Pending. SendWithoutEnd and OneAnswer stand in for servers that never finish or
 * answer a single time, and Bundle packs the archives they may send.
 */
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Kestrune.LocalServer;

namespace Kestrune.Client.Tests;

/// <summary>Files that are loaded from the content server, and their copies on disk.</summary>
public sealed class LoadersTests : IDisposable
{
    /// <summary>
    /// Files are kept for 90 days under these options; the ages of 89 and 91 days further down lie
    /// on either side of that limit.
    /// </summary>
    private static readonly DeviceStorageOptions Long = new(90);

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly List<string> _log = [];
    private Headless _stage = new();
    private readonly GameServer _server;

    public LoadersTests()
    {
        // A constructor can't await, so it blocks on the result. Task.Run starts the server on the
        // thread pool, where its continuations don't need the thread that is blocked here.
        _server = Task.Run(() =>
            GameServer.StartAsync(new ServerOptions { DataFolder = Path.Combine(_folder, "server") })
        ).Result;
        // Replaces the stage made by the field initializer with one whose folders lie under
        // _folder.
        Restart();
    }

    public void Dispose()
    {
        // The stage and the server go first because both work with files in the folder that is
        // deleted last.
        _stage.Dispose();
        Task.Run(async () => await _server.DisposeAsync()).Wait();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void What_is_loaded_for_several_goes_on_until_the_last_one_gives_it_up()
    {
        using CancellationTokenSource first = new(),
            second = new();
        // Holds the token that the load hands to its work, so that the end can be seen from the
        // side of the work as well. It must be cancelled only when the second of the two waiting
        // tokens is.
        var asked = CancellationToken.None;
        var load = new SharedLoad<int>(end =>
        {
            asked = end;
            return new Promise<int>();
        });
        Assert.Same(load.Join(first.Token), load.Join(second.Token));
        first.Cancel();
        Assert.True(load.IsRunning);
        second.Cancel();
        Assert.Equal((false, true), (load.IsRunning, asked.IsCancellationRequested));
    }

    [Fact]
    public void A_text_is_downloaded_once_for_all_and_kept_for_the_next_start()
    {
        var loader = new TextLoader();
        var progress = new List<float>();
        var loads = Enumerable
            .Range(0, 3)
            .Select(_ => loader.Load(Address("config.xml"), Long, progress.Add))
            .ToArray();

        // Three calls for one address share one promise, so a single download serves them all.
        Assert.Same(loads[0], loads[2]);
        Assert.Contains("serverList", Await(loads[0]));
        Assert.Equal(1, progress.LastOrDefault());

        _stage.Run();
        Restart();
        // The host and the query differ from those of the download, yet the promise is resolved
        // without a frame being run: the kept copy is found by its path, /config.xml, alone.
        var kept = new TextLoader().Load("http://elsewhere.example/config.xml?version=2", Long);
        Assert.Equal(PromiseState.Resolved, kept.State);
    }

    [Fact]
    public void A_picture_is_shown_from_memory_or_disk_before_it_is_downloaded_again()
    {
        var address = Address("avatars/a3.png");
        var sprite = Await(LoaderTools.LoadSprite(address, null, ImageCache.Full));

        Assert.Equal(256, sprite.Size.Width);
        Assert.Same(sprite, LoaderTools.LoadSprite(address, null, ImageCache.Ram).Value);
        Restart();
        // With None the picture has to be fetched, so the promise is still pending. Disk is
        // answered at once from the copy that the first load left behind.
        Assert.Equal(PromiseState.Pending, LoaderTools.LoadSprite(address, null, ImageCache.None).State);
        Assert.Equal(PromiseState.Resolved, LoaderTools.LoadSprite(address, null, ImageCache.Disk).State);
        // The file name alone isn't enough to find a copy: a3.png was saved under avatars, not
        // under other.
        Assert.Null(IOTools.LoadTextureFromDisk(Address("other/a3.png")));
    }

    [Fact]
    public void What_is_missing_is_asked_for_again_the_next_time()
    {
        var loader = new SpriteLoader();
        var address = Address("none.png");
        var first = loader.Load(address, Long);
        _stage.RunUntilReal(() => first.State != PromiseState.Pending);

        Assert.StartsWith($"LoadTexture2D from:{address} ", first.Error?.Message);
        // A failed load isn't remembered, so the same address gives a new promise, whereas a
        // running one would be shared.
        Assert.NotSame(first, loader.Load(address, Long));
        // An address that can't be parsed comes back as a rejected promise and isn't thrown at the
        // caller.
        Assert.IsType<UriFormatException>(loader.Load("no address", Long).Error);
    }

    [Fact]
    public void What_loads_in_the_background_arrives_or_says_why_not()
    {
        Assert.Contains("prod", Await(LoaderTools.LoadFromResourceFolder("settings.json", Encoding.UTF8.GetString)));
        var missing = LoaderTools.LoadFromResourceFolder("none.json", bytes => bytes);
        var nothing = LoaderTools.AsyncOperationHandlePromise(() => new LoadOperation<string?>(async _ => null));
        // The function fails before there is any operation to wait for. Its error is turned into a
        // rejection on the spot, so the wait below leaves this promise out.
        var refused = LoaderTools.AsyncOperationHandlePromise<string>(() => throw new IOException("no"));
        // This operation is left to fail before it is wrapped, to show that a promise made of a
        // finished operation has its error at once.
        var ended = new LoadOperation<string>(_ => throw new IOException("late"));
        _stage.RunUntilReal(() =>
            ended.IsDone && missing.State != PromiseState.Pending && nothing.State != PromiseState.Pending
        );
        Assert.StartsWith("Couldn't load resource of type:Byte[] at path:none.json", missing.Error!.Message);
        Assert.Equal(("op completed with Null result", "no"), (nothing.Error!.Message, refused.Error!.Message));
        Assert.Equal("late", LoaderTools.AsyncOperationHandlePromise(() => ended).Error!.Message);
    }

    [Fact]
    public void What_is_kept_stands_in_the_order_in_which_it_came()
    {
        var storage = DeviceStorage.instance;
        // Each round removes b before it adds its own name, so the list grows as a; a, b; a, c; c,
        // a; c, a, d. Adding a for the second time moves it behind c.
        foreach (var name in (string[])["a", "b", "c", "a", "d"])
        {
            storage.Remove("http://a.example/b");
            Assert.True(storage.AddText($"http://a.example/{name}", name, Long));
        }
        // Reading with other options changes the days kept for c from 90 to 30, but not its place
        // in the list.
        storage.GetText("http://a.example/c", new DeviceStorageOptions(30));
        // The catalog is written while the stage runs, so it can be read from the disk only after
        // this.
        _stage.Run(0.1);
        Assert.Matches(
            """^\{"version":1,"data":\[\{"localPath":"/c","daysToKeep":30,.*"/a","daysToKeep":90,.*"/d",""",
            File.ReadAllText(Path.Combine(storage.storagePath!, "../catalog.json"))
        );
    }

    [Fact]
    public void Old_files_and_broken_catalogs_are_forgotten()
    {
        var storage = DeviceStorage.instance;
        // Zero days to keep means that nothing is stored, and the result says so.
        Assert.False(storage.AddText("http://a.example/never", "x", new DeviceStorageOptions(0)));
        Assert.True(storage.AddText("http://a.example/texts/old.xml", "old", Long));
        Assert.True(storage.AddText("http://a.example/texts/new.xml", "new", Long));
        // Age is judged by the file's last write time, so setting that back 91 days puts the file
        // one day past the limit of 90.
        File.SetLastWriteTimeUtc(
            Path.Combine(storage.storagePath!, "texts/old.xml"),
            Now.Utc.UtcDateTime - TimeSpan.FromDays(91)
        );
        _stage.Run(0.1);

        Restart();
        Assert.Null(DeviceStorage.instance.GetText("http://a.example/texts/old.xml", Long));
        Assert.Equal("new", DeviceStorage.instance.GetText("http://a.example/texts/new.xml", Long));

        // The first text isn't JSON at all; the second is valid JSON whose only entry lacks its
        // fields. Both must lead to an empty storage that still accepts new files.
        foreach (var broken in new[] { "{ broken", """{"version":1,"data":[{}]}""" })
        {
            // The frame comes before the broken text is written, so that a catalog saved in this
            // frame doesn't replace it. The old storage object serves only for its path, which a
            // restart leaves the same.
            _stage.Run();
            File.WriteAllText(Path.Combine(storage.storagePath!, "../catalog.json"), broken);
            Restart();
            Assert.False(DeviceStorage.instance.Contains("http://a.example/texts/new.xml"));
            Assert.True(DeviceStorage.instance.AddText("http://a.example/texts/new.xml", "newer", Long));
        }
    }

    [Fact]
    public void Pictures_and_bundles_of_long_ago_leave_when_the_program_starts()
    {
        string[] files = ["textures/a/old.png", "textures/a/new.png", "bundles/old.zip", "bundles/new.zip"];
        foreach (var file in files)
        {
            var path = Path.Combine(IOTools.GetPersistentDataPath()!, file);
            IOTools.Write(path, [1]);
            // One day above and one day below the limit of 90, for pictures and bundles alike.
            File.SetLastWriteTimeUtc(path, Now.Utc.UtcDateTime - TimeSpan.FromDays(file.Contains("old") ? 91 : 89));
        }
        new BgRemoteAssetController().Init();
        Assert.Equal(
            ["textures/a/new.png", "bundles/new.zip"],
            files.Where(file => File.Exists(Path.Combine(IOTools.GetPersistentDataPath()!, file)))
        );
    }

    [Fact]
    public void Pictures_leave_when_the_server_gives_them_a_new_version_or_wants_none_kept()
    {
        var picture = Path.Combine(IOTools.GetPersistentDataPath()!, "textures/a/icon.png");
        var settings = new Node("settings", _stage.Root).Add(new BgLocalDataController { AppVersion = 1 });
        new BgRemoteAssetController().Init();

        // The first version that is ever seen removes nothing, since there is none to compare it
        // with. Then v3 differs from v2 and clears the pictures, the same v3 again keeps them, and
        // switching the cache off clears them whatever the version.
        Assert.True(IsKeptAfter("v2"));
        Assert.False(IsKeptAfter("v3"));
        Assert.True(IsKeptAfter("v3"));
        Assert.False(IsKeptAfter("v3", isCacheUsed: false));
        // While the server wants no pictures kept, new ones aren't written to the disk.
        var (address, gem) = (
            "http://a.example/gem.png",
            new FileSprite(File.ReadAllBytes(Path.Combine(Repository.Root, "docs/game.png")))
        );
        IOTools.SaveImageToDisk(address, gem);
        Assert.Null(IOTools.LoadTextureFromDisk(address));
        // With empty settings the cache is in use again. The picture is still not found, which
        // shows that it wasn't written before, rather than written and hidden.
        settings.SetSettings([]);
        Assert.Null(IOTools.LoadTextureFromDisk(address));
        // A picture 91 days old is put in place after Init has run. It is gone once the new one
        // has been saved and read, so old pictures leave during the run too and not only at the
        // start.
        IOTools.Write(picture, [1]);
        File.SetLastWriteTimeUtc(picture, Now.Utc.UtcDateTime - TimeSpan.FromDays(91));
        IOTools.SaveImageToDisk(address, gem);
        Assert.Equal((true, false), (IOTools.LoadTextureFromDisk(address) != null, File.Exists(picture)));

        // The picture is written anew on each call, so if it is missing afterwards, these settings
        // have removed it.
        bool IsKeptAfter(string version, bool isCacheUsed = true)
        {
            IOTools.Write(picture, [1]);
            settings.SetSettings(
                new() { ["files_cache_version"] = version, ["UseCacheForRemoteAssets"] = isCacheUsed }
            );
            return File.Exists(picture);
        }
    }

    [Fact]
    public void A_bundle_brings_views_that_use_the_content_below_it()
    {
        // Both files would give a template called hello. The one in views is used, and the log
        // must name the other in a single line.
        var address = OneAnswer(Bundle(("views/hello.xml", "coin"), ("features/a/hello.xml", "gem")));

        var package = Await(new BundleLoader(BgAssetsCollection.shipped).Load(address, default));
        Assert.Equal("coin", $"{package.Template("hello")!.Create(_stage.Root).Find<Picture>()!.Sprite}");
        Assert.Single(_log, line => line.Contains("features/a/hello.xml"));
        // The server has answered only once, so the second load must read from disk.
        Await(new BundleLoader(BgAssetsCollection.shipped).Load(address, default));
    }

    [Fact]
    public void A_bundle_leaves_the_memory_with_the_last_view_that_shows_it()
    {
        var loader = new BundleLoader(BgAssetsCollection.shipped);
        var address = OneAnswer(Bundle(("views/hello.xml", "coin")));
        // Only a weak reference comes back, so that the test itself doesn't keep the package
        // alive. What holds it after this is the view in the scene.
        var bundle = Show();
        Assert.True(IsInMemory());
        _stage.Root.DestroyChildren();
        Assert.False(IsInMemory());

        // The package is a local of this separate function so that no variable of the test still
        // refers to it when the collector runs.
        WeakReference Show()
        {
            var package = Await(loader.Load(address, default));
            package.Template("hello")!.Create(_stage.Root);
            return new WeakReference(package);
        }

        bool IsInMemory()
        {
            // Destroyed nodes end with the frame, so the stage has to run before the collector can
            // find the package unused.
            _stage.Run(0.1);
            GC.Collect();
            return bundle.IsAlive;
        }
    }

    [Fact]
    public void A_bundle_that_is_none_is_refused_and_not_kept()
    {
        var address = OneAnswer("this is no archive"u8.ToArray());
        var load = new BundleLoader().Load(address, default);
        _stage.RunUntilReal(() => load.State != PromiseState.Pending);

        Assert.IsType<ContentException>(load.Error);
        // EnumerateFiles throws on a missing folder, so this also requires that the bundles folder
        // exists and is empty, with no half-written file left in it.
        Assert.Empty(Directory.EnumerateFiles(Path.Combine(_folder, "cache", "bundles")));
    }

    /// <summary>
    /// The first case sends without pause and reaches the limit of 1,000,000 bytes after about
    /// 1,000 pieces, long before its 60 seconds. The second waits 20 ms after each piece and has no
    /// real limit of size, so its one second ends it. The type of the error tells which limit was
    /// met.
    /// </summary>
    [Theory]
    [InlineData(0, 1_000_000, 60, typeof(IOException))]
    [InlineData(20, long.MaxValue, 1, typeof(TaskCanceledException))]
    public void A_download_without_end_is_broken_off(int pause, long mostBytes, int mostSeconds, Type failure)
    {
        var (listener, address) = SendWithoutEnd(pause);
        using var closing = listener;
        var download = new Download(address) { MostBytes = mostBytes, MostTime = TimeSpan.FromSeconds(mostSeconds) };

        var fetch = Task.Run(() => download.Fetch()).ToPromise();
        _stage.RunUntilReal(() => fetch.State != PromiseState.Pending);
        Assert.IsType(failure, fetch.Error);
    }

    [Fact]
    public void A_bundle_that_nobody_waits_for_any_more_is_broken_off()
    {
        var (listener, address) = SendWithoutEnd(pause: 20);
        using var closing = listener;
        using CancellationTokenSource first = new(),
            second = new();
        var assets = new QuillmarRemoteAssetManager(address);
        var load = assets.LoadAssetBundle("skin.zip", cancellationToken: first.Token);
        // This second request joins the running download. It keeps the first promise pending even
        // after the first token has been cancelled.
        assets.LoadAssetBundle("skin.zip", cancellationToken: second.Token).Done();
        first.Cancel();
        _stage.Run(0.5);
        Assert.Equal(PromiseState.Pending, load.State);
        second.Cancel();
        _stage.RunUntilReal(() => load.State != PromiseState.Pending);
        // Being cancelled isn't a rejection here: the promise resolves with a value that carries
        // the message.
        Assert.EndsWith("was cancelled.", load.Value.ErrorMessage);
    }

    [Fact]
    public void Settings_without_end_are_given_up()
    {
        var (listener, address) = SendWithoutEnd(pause: 0);
        using var closing = listener;
        // Null means that no answer has come yet, which sets waiting apart from the false that
        // reports failure.
        bool? hasCome = null;
        new Node("settings", _stage.Root).Add<ConstsManager>().LoadConsts(address, value => hasCome = value);
        _stage.RunUntilReal(() => hasCome != null);
        Assert.False(hasCome);
    }

    /// <summary>
    /// Answers one request with pieces of 1,000 bytes and the given pause in milliseconds after
    /// each. The caller owns the listener and has to close it.
    /// </summary>
    private static (HttpListener Listener, string Address) SendWithoutEnd(int pause)
    {
        var (listener, address) = LocalHttp.Listen();
        _ = Task.Run(async () =>
        {
            var answer = (await listener.GetContextAsync()).Response;
            // A chunked answer states no length, so the client can't tell beforehand that it will
            // not end.
            answer.SendChunked = true;
            // The loop has no condition; it ends when a write fails because the client or the
            // listener is gone. The task is discarded, so that error reaches nobody.
            for (var piece = new byte[1000]; ; await Task.Delay(pause))
                await answer.OutputStream.WriteAsync(piece);
        });
        return (listener, address);
    }

    /// <summary>Packs views that show one picture each.</summary>
    private static byte[] Bundle(params (string File, string Picture)[] views)
    {
        using var archive = new MemoryStream();
        // The archive writes its directory when it is disposed, so this block must end before the
        // bytes are taken.
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (file, picture) in views)
            {
                // An archive that is being created allows one open entry at a time, so each is
                // closed before the next begins.
                using var view = zip.CreateEntry(file).Open();
                view.Write(Encoding.UTF8.GetBytes($"<view><picture name='money' sprite='{picture}' /></view>"));
            }
        return archive.ToArray();
    }

    /// <summary>Starts a server that answers one request with the given bytes.</summary>
    private static string OneAnswer(byte[] content)
    {
        // Port 0 lets the system choose a free one, so tests that run side by side don't collide.
        var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        _ = Task.Run(async () =>
        {
            using var client = await listener.AcceptTcpClientAsync();
            // Listening stops with the first client, so a second request to this address is
            // refused instead of answered.
            listener.Stop();
            var stream = client.GetStream();
            // The request is read but not looked at, so any path gets the same bytes.
            _ = await stream.ReadAsync(new byte[4096]);
            await stream.WriteAsync(
                Encoding.ASCII.GetBytes($"HTTP/1.1 200 OK\r\nContent-Length: {content.Length}\r\n\r\n")
            );
            await stream.WriteAsync(content);
        });
        return $"http://{listener.LocalEndpoint}/bundle";
    }

    private string Address(string path) => $"http://127.0.0.1:{_server.HttpPort}/{path}";

    /// <summary>
    /// Gives the value of a promise after running the stage in real time until it settles; the
    /// server and the disk don't follow the scene's own time.
    /// </summary>
    private T Await<T>(IPromise<T> promise)
    {
        _stage.RunUntilReal(() => promise.State != PromiseState.Pending);
        return promise.Value;
    }

    /// <summary>Restarts the program with the same data folder.</summary>
    private void Restart()
    {
        // The old stage must be gone before the new one opens the same folder. Lines in _log are
        // kept across restarts.
        _stage.Dispose();
        _stage = new Headless();
        _stage.Scene.SetSingle(new Folders("kestrune", _folder));
        QuillmarLogger.OnLog += (text, _) => _log.Add(text);
    }
}
