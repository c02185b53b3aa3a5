using Kestrune.Content;

namespace Kestrune.Client.UI;

/// <summary>The screen that is shown while the program starts, with its progress and hints.</summary>
public sealed class SplashScreenView : BgViewBehaviour, ITimerOwner
{
    /// <summary>The part of the progress, in percent, that is kept for the steps after the lobby is loaded.</summary>
    private const int RESERVED_PERCENT = 9;

    private const float HINT_TIME = 3;

    private static readonly string[] _preloaderTexts =
    [
        "The dice are rolling. The game is loading.",
        "Get your dice hand ready...",
        "Before each roll, blow on your screen for luck!",
        "LIGHTS ON!",
    ];

    [FromView]
    private readonly Node _progressBar = null!;

    [FromView]
    private TextField _status = null!,
        _preloaderText = null!;

    [FromView]
    private Picture _bgImage = null!,
        _fillImage = null!;

    [FromView]
    private readonly ButtonBehaviour _debugImage = null!;

    [FromView]
    private readonly Button _helpButton = null!;

    private Timer? _timer;
    private int _statusPercent;
    private int _hint;

    public static SplashScreenView Create(Node parent)
    {
        var splash = BgAssetsCollection.shipped.Template("splash")!.Create<SplashScreenView>(parent);
        splash.TryUpdateSplashRemote();
        return splash;
    }

    /// <summary>Shows the server's pictures for this screen, if it has any.</summary>
    public void TryUpdateSplashRemote()
    {
        Bg.Report(
            $"TryUpdateSplashRemote called with url {Bg.M.splash.SplashRemotePath} ,need to update splash:{Bg.M.splash.needToUpdateSplash}"
        );
        RemoteSplash.Show(Bg.M.splash.backgroundRemotePath, _bgImage);
        RemoteSplash.Show(Bg.M.splash.fillRemotePath, _fillImage);
    }

    /// <summary>Shows how much of the lobby is loaded, from 0 to 1.</summary>
    public void UpdatePreloadPercent(float ratio)
    {
        _statusPercent = (int)Math.Round(ratio * (100 - RESERVED_PERCENT));
        ShowPercent();
    }

    /// <summary>Adds one percent to the progress, as the start has reached another step.</summary>
    public void UpdateStatusPercent(string step)
    {
        _statusPercent++;
        if (_statusPercent <= 100)
            ShowPercent();
        Bg.Report($"SplashScreenView INIT PROGRESS: {_statusPercent}% {step}");
    }

    /// <summary>Keeps the same hint while the connection is lost.</summary>
    public void OnTimeStateChange(bool isRunning)
    {
        if (isRunning)
            _timer?.Restart();
        else
            _timer?.Stop();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _statusPercent = 0;
        ShowPercent();
        _hint = 0;
        SpeakFirstWords();
        ShowHint();
        _timer = new Timer(HINT_TIME, 0, onRepeat: ShowNextHint).Start();
        listeners.Add(_debugImage.onClick, new SecretTaps(5, () => BgErrorController.ShowSendLogView(Node)).Tap);
        listeners.Add(
            _helpButton.OnClick,
            () => Bg.C.web.OpenSupportPage(WebExternalController.TicketSources.SplashScreen)
        );
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Timer.Dispose(ref _timer);
    }

    /// <summary>Lets this screen, and what is opened on it, speak the player's language until all texts are loaded.</summary>
    private void SpeakFirstWords()
    {
        if (Bg.M.text.isLoaded)
            return;
        var words = TextMap.LoadFirst((Bg.M.text.lang ?? TextModel.ResolveDefaultLang()).iso);
        Scene.System<Texts>().Speak(key => words.GetValueOrDefault(key));
    }

    private void ShowPercent()
    {
        _status.text = $"{_statusPercent}%";
        var width = _progressBar.Width;
        var rest = _progressBar.Parent!.Width / 2;
        _progressBar.LocalPosition = new(
            rest + width * (Math.Clamp(_statusPercent * 0.01f, 0, 1) - 1),
            _progressBar.LocalPosition.Y
        );
    }

    private void ShowNextHint()
    {
        _hint = (_hint + 1) % _preloaderTexts.Length;
        _preloaderText
            .Tween()
            .Fade(0, 0.1)
            .OnDone(() =>
            {
                ShowHint();
                _preloaderText.Tween().Fade(1, 0.3);
            });
    }

    private void ShowHint() => _preloaderText.text = Scene.System<Texts>().Find(_preloaderTexts[_hint]);
}
