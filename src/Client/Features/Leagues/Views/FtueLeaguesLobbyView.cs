namespace Kestrune.Client.Features.Leagues;

/// <summary>
/// The introduction to the leagues in the lobby. Each step lights a part of the lobby, and the rest lies in the dark. The
/// introduction is hidden while a popup is open.
/// </summary>
public sealed class FtueLeaguesLobbyView : BgViewBehaviour
{
    private const string SAVE_KEY = "leaguesLobbyFtue";
    private const int OverLight = BasicHighlightCanvas.ABOVE_ALL + 1;

    /// <summary>The number of frames for which the lobby has to be free before the introduction begins.</summary>
    private const int IdleFrames = 10;

    private const double FadeTime = 0.4;

    private readonly List<Action> _pullCleanups = [];

    [FromView]
    private readonly Node _darkness = null!,
        _step1Container = null!,
        _step2Container = null!,
        _step3Container = null!;

    private bool _isWaiting;
    private int _step;

    private Node[] Containers => [_step1Container, _step2Container, _step3Container];

    private static bool NeedToShow =>
        !Bg.M.localData.LoadBool(SAVE_KEY)
        && !Bg.C.leagues.isExplained
        && !Bg.C.schooling.isTutorialActive
        && Bg.M.player.level >= Bg.M.lobby.leaguesMinLevel
        && Bg.C.leagues is { isActive: true, isBetweenCycles: false };

    private LobbyView? Lobby => Node.FindAbove<LobbyView>();

    private bool IsLobbyFree =>
        Bg.C.popups.activePopup == null
        && !Bg.C.leagues.openPopup
        && Bg.V.GetLobbyQueue().isEmpty
        && Lobby is { isDisplayed: true, isExplained: false };

    /// <summary>Shows the introduction, if the player needs it, as soon as nothing else covers the lobby.</summary>
    /// <returns>Whether the player needs the introduction.</returns>
    public bool TryShow()
    {
        if (_isWaiting || !NeedToShow)
            return NeedToShow;
        _isWaiting = true;
        var idle = 0;
        FrameHooks.WaitWhile(
            () => !IsDestroyed && (idle = IsLobbyFree ? idle + 1 : 0) < IdleFrames,
            () =>
            {
                _isWaiting = false;
                if (!IsDestroyed && NeedToShow)
                    ShowFtue();
            }
        );
        return true;
    }

    public void ShowFtue()
    {
        Node.Active = true;
        // Saved now, since the player may leave in the middle of the introduction.
        Bg.M.localData.SaveBool(SAVE_KEY, true);
        // A player who learns of the leagues needn't be told of a new season, too.
        Bg.C.leagues.MarkSeasonSeen();
        ShowStep(0);
    }

    /// <summary>Closes the introduction; false when it wasn't open.</summary>
    public bool TryClose()
    {
        var wasOpen = Node.Active;
        Node.Active = false;
        return wasOpen;
    }

    protected override void Init()
    {
        base.Init();
        foreach (var container in Containers)
            container.Descendant("continueButton")!.Get<Button>()!.OnClick.Add(() => ShowStep(_step + 1));
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        Bg.C.popups.onPopupAdded += Pause;
        Lobby?.footerView.leaguesButton.RefreshTooltip();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Bg.C.popups.onPopupAdded -= Pause;
        // A game that the player was waiting for may begin in the middle of the introduction.
        if (Node.Active)
            Pause();
        else
            PutBack();
        FrameHooks.OnEnterFrame(() => Lobby?.footerView.leaguesButton.RefreshTooltip());
    }

    /// <summary>Shows the present step anew, since its targets have moved with the window.</summary>
    protected override void OnResize() =>
        FrameHooks.OnEnterFrame(() =>
        {
            if (isDisplayed && _darkness.Active)
                ShowStep(_step);
        });

    /// <summary>The nodes that a step of the introduction lights; an empty list when they aren't there.</summary>
    private List<Node> GetTargets(int step) =>
        step switch
        {
            0 => [Lobby!.footerView.leaguesButton.FtueHighlightTarget],
            1 =>
            [
                .. Lobby!
                    .roomGroupView.GetCurrentRoom()
                    ?.Node.FindAll<LeaguesTableView>()
                    .Where(sign => sign.isShown)
                    .Select(sign => sign.Node.FindAbove<BaseTableView>()!.Node)
                    ?? [],
            ],
            _ => [Lobby!.header.settingsButton.Node],
        };

    private void ShowStep(int step)
    {
        PutBack();
        for (_step = step; _step < Containers.Length; _step++)
        {
            var targets = GetTargets(_step);
            if (targets.Count == 0)
                continue;
            ShowStep(Containers[_step], targets);
            return;
        }
        Leave();
    }

    /// <summary>Lets the darkness fade. Until it is gone, a double click on the last button can't reach the lobby.</summary>
    private void Leave()
    {
        if (_darkness.Active)
            _darkness.Tween().Fade(0, FadeTime, from: 1).OnDone(Close);
        else
            Close();

        void Close()
        {
            _darkness.Alpha = 1;
            Node.Active = false;
        }
    }

    private void ShowStep(Node container, List<Node> targets)
    {
        _darkness.Active = container.Active = true;
        container.SortingOrder = OverLight;
        Scene.Layouts.Settle();
        var bounds = targets.ConvertAll(target => target.WorldBounds);
        var isAbove = container != _step3Container;
        container.WorldPosition = new(
            bounds.Average(place => place.MidX),
            isAbove ? bounds.Min(place => place.Top) : bounds.Max(place => place.Bottom)
        );
        foreach (var target in targets)
        {
            var light = target.GetOrAdd<BasicHighlightCanvas>();
            light.Show(disableRaycasting: true);
            // A node can't be lifted out of a part that is drawn as one picture.
            var still = target.FindAbove<Still>();
            still?.Enabled = false;
            _pullCleanups.Add(() =>
            {
                if (!target.IsDestroyed)
                    light.Hide();
                still?.Enabled = true;
            });
        }
    }

    private void PutBack()
    {
        _pullCleanups.ForEach(cleanup => cleanup());
        _pullCleanups.Clear();
        foreach (var container in Containers)
            container.Active = false;
    }

    private void Pause(BgPopupBase popup) => Pause();

    /// <summary>Hides the introduction, and goes on with the same step when the lobby is free again.</summary>
    private void Pause()
    {
        PutBack();
        _darkness.Active = false;
        FrameHooks.WaitWhile(
            () => !IsDestroyed && !IsLobbyFree,
            () =>
            {
                if (isDisplayed)
                    ShowStep(_step);
            }
        );
    }
}
