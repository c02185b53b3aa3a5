namespace Kestrune.Client.UI;

/// <summary>The address of the splash screen's pictures, which is stored for the next start.</summary>
public class RemoteSplashModel
{
    private const string StoredPath = "splashRemoteUrlKey";

    private string _splashRemotePath = "";

    /// <summary>Whether the address has changed, so that stored pictures are out of date.</summary>
    public bool needToUpdateSplash { get; private set; }

    public string SplashRemotePath
    {
        get => _splashRemotePath != "" ? _splashRemotePath : _splashRemotePath = Store.GetText(StoredPath);
        set
        {
            if (value == _splashRemotePath)
                return;
            needToUpdateSplash = true;
            _splashRemotePath = value;
            Store.Set(StoredPath, value);
            Bg.Report($"set remote path url {value}");
        }
    }

    public string backgroundRemotePath => $"{SplashRemotePath}loading 16-9.png";

    public string fillRemotePath => $"{SplashRemotePath}loading_fill.png";

    private static Preferences Store => Scene.Current.Single(() => new Preferences());
}
