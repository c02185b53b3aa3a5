namespace Kestrune.Client.Lobby;

/// <summary>
/// The button of a feature on the shelf of the lobby: locked until its level, announced until the feature runs, and
/// then open, with the remaining time and the number of things that wait for the player. A subclass overrides only what
/// is different.
/// </summary>
public abstract class FooterButton : BgViewBehaviour
{
    [FromView]
    private readonly LockedButton _btn = null!;

    [FromView]
    private readonly Label _timerTxt = null!;

    [FromView]
    private readonly Node _newIcon = null!;

    [FromView]
    private readonly ButtonIndicator _indicator = null!;

    private string _shownPicture = "";

    /// <summary>Raised with each update of the button, since the feature may have opened or closed.</summary>
    public Signal onOpenChanged { get; } = new();

    /// <summary>The level at which the feature opens to a player.</summary>
    public abstract int minLevel { get; }

    /// <summary>Whether the player can go to the feature now.</summary>
    public bool isOpen => Bg.M.player.level >= minLevel && isRunning;

    protected LockedButton button => _btn;

    protected abstract string labelKey { get; }

    /// <summary>
    /// The feature's controller, if its times are planned by the server: the button then follows the plan, and opens
    /// the feature's lounge. Null for other features.
    /// </summary>
    protected virtual FeatureControllerBase? controller => null;

    /// <summary>Whether the feature runs now; the player's level doesn't matter here.</summary>
    protected virtual bool isRunning => controller?.isPlanActive ?? false;

    /// <summary>The seconds that the button counts down; 0 for none.</summary>
    protected virtual int remainingSeconds => controller?.remainingSeconds ?? 0;

    /// <summary>
    /// The key of a text that is shown instead of the remaining time, such as that the season has ended; empty for
    /// none.
    /// </summary>
    protected virtual string notice => "";

    /// <summary>The address of a picture that replaces the button's usual one; empty for none.</summary>
    protected virtual string picturePath => controller?.ResolveButtonImagePath() ?? "";

    protected virtual IPromise<Sprite> LoadPicture(string path) => Bg.C.assetBundles.LoadSprite(path);

    /// <summary>The number of things that wait for the player behind the button.</summary>
    protected virtual int indicatorCount => 0;

    /// <summary>Whether the badge shows how many things wait. Otherwise it only says that something does.</summary>
    protected virtual bool hasCount => true;

    /// <summary>
    /// Whether the button is marked as new while nothing waits behind it. It is also marked from the level that opens the feature
    /// until the player has been there.
    /// </summary>
    protected virtual bool isNew => false;

    /// <summary>The milliseconds after a click in which further clicks don't count, for a feature that is slow to open.</summary>
    protected virtual int clicksInterval => 0;

    /// <summary>Whether other features open before this one. The button is then shown in less light.</summary>
    public bool isLater
    {
        set => _btn.isLater = value;
    }

    /// <summary>Whether the player has seen the feature locked, and hasn't been there yet.</summary>
    private bool isUnvisited
    {
        get => Bg.M.localData.LoadForPlayer<string>($"unvisited {Node.Name}") != null;
        set
        {
            if (value != isUnvisited)
                Bg.M.localData.SaveForPlayer($"unvisited {Node.Name}", value ? "" : null);
        }
    }

    /// <summary>Updates the button; to be called when anything that it shows may have changed.</summary>
    public void UpdateView()
    {
        if (_btn.Initialize(labelKey, minLevel, Enter) && !isRunning)
            _btn.CloseForNow();
        ShowState();
        ShowPicture();
        onOpenChanged.Raise();
    }

    protected virtual void OnClick() => controller?.OpenPopup();

    protected override void Init()
    {
        base.Init();
        _btn.btn.Cooldown = clicksInterval / 1000f;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // Later updates may come in the middle of a login, when another player's level still stands.
        if (Bg.M.player.level < minLevel)
            isUnvisited = true;
        UpdateView();
        listeners.Add<int>(Bg.M.player, nameof(PlayerModel.onLevelUpdate), _ => UpdateView());
        if (controller is not { } feature)
            return;
        listeners.Add(feature.onPlanChanged, UpdateView);
        listeners.Add(feature.onPlanTimerEnd, UpdateView);
        listeners.Add(feature.onLoungeReady, OnVisit);
        listeners.Add(feature.onLoungeClosed, UpdateView);
        listeners.Add(feature.onPlanTimerUpdate, _ => ShowTime());
    }

    private void Enter()
    {
        OnVisit();
        OnClick();
    }

    /// <summary>Called when the player goes to the feature, also without the button.</summary>
    protected void OnVisit()
    {
        isUnvisited = false;
        ShowState();
    }

    private void ShowState()
    {
        ShowTime();
        var waiting = isOpen ? indicatorCount : 0;
        if (hasCount)
            _indicator.UpdateIndicator(waiting);
        else
            _indicator.UpdateIndicator("!", waiting > 0);
        _newIcon.Active = isOpen && (isNew || isUnvisited) && waiting == 0;
    }

    private void ShowTime()
    {
        _timerTxt.Node.Active = isOpen && (notice != "" || remainingSeconds > 0);
        if (notice != "")
        {
            _timerTxt.Text = Bg.M.text.GetText(notice);
            return;
        }
        _timerTxt.Text = DateUtils.TimeLeft(remainingSeconds);
    }

    private void ShowPicture()
    {
        var path = isOpen ? picturePath : "";
        if (path == "" || path == _shownPicture)
            return;
        _shownPicture = path;
        LoadPicture(path)
            .Done(
                sprite =>
                {
                    if (!IsDestroyed && path == _shownPicture)
                        _btn.picture = sprite;
                },
                error => Bg.ReportError($"failed to load {Node.Name}  Button Image {error.Message}")
            );
    }
}
