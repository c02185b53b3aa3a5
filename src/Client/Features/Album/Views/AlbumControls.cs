namespace Kestrune.Client.Features.Album;

/// <summary>Shows how long the album still runs.</summary>
public sealed class AlbumTimerView : BaseAlbumView
{
    [FromView]
    private readonly Label _timerText = null!;

    protected override void OnModel()
    {
        Listen(controller.onPlanTimerUpdate, UpdateTimerText);
        Listen(controller.onPlanTimerEnd, () => Node.Active = false);
        ShowOn(Show, controller.onProgressAlbumChanged);
        Listen(controller.onTimerEndTimeToCloseFeature, SayTimeIsUp);
        Show();
    }

    private void Show()
    {
        Node.Active = controller.currentAlbumIsActiveAndNotReactivated;
        if (Node.Active)
            UpdateTimerText(controller.remainingSeconds);
    }

    private void UpdateTimerText(int remainingSeconds) =>
        services.LocaliseText(
            _timerText,
            "collectables album timer txt",
            DateUtils.TimespanToHoursDate(TimeSpan.FromSeconds(remainingSeconds), 2)
        );

    private void SayTimeIsUp() =>
        controller
            .GetSubView<IErrorDialog>()
            ?.ShowDialog(
                Bg.M.text.GetText("feature time up title"),
                Bg.M.text.GetText("feature time up text"),
                controller.ExitFeature
            );
}

/// <summary>Shown in place of the prizes when the album has ended, or another one has replaced it.</summary>
public sealed class AlbumKeepsakeView : BaseAlbumView
{
    [FromView]
    private readonly Node _container = null!;

    protected override void OnModel()
    {
        ShowOn(Show, controller.onProgressAlbumChanged);
        Show();
    }

    private void Show() => _container.Active = !controller.currentAlbumIsActiveAndNotReactivated;
}

/// <summary>
/// The button that shows how to get more packs. Once the album is full it leads to another one, or disappears if there is none.
/// </summary>
public sealed class AlbumGetMoreCardsButtonView : BaseAlbumView
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Button _moreBtn = null!;

    protected override void OnModel()
    {
        _moreBtn.OnClick.Add(() =>
        {
            if (controller.isAlbumCompleteOrAwarded)
                controller.OfferAnotherAlbum();
            else
                controller.OpenCashier();
        });
        Listen(controller.onInteractableChange, isFree => _moreBtn.Interactable = isFree);
        ShowOn(
            Show,
            controller.onJokerSelectionStateChange,
            controller.onProgressAlbumChanged,
            controller.onCollection
        );
        Show();
    }

    private void Show() =>
        _container.Active =
            controller.currentAlbumIsActiveAndNotReactivated
            && !controller.isInJokerSelection
            && (!controller.isAlbumCompleteOrAwarded || controller.canHaveAnotherAlbum);
}

/// <summary>Shows a message over the album until the player closes it.</summary>
public sealed class AlbumMessageView : BaseAlbumView, IAlbumMessageView
{
    [FromView]
    private readonly MessageContainerView _container = null!;

    public void ShowMessage(string text, string key = "") =>
        _container.Init(Bg.M.text.GetText(key) is { Length: > 0 } known ? known : text);

    protected override void OnModel() => _container.Deactivate();
}

/// <summary>Opens the album's explanation, at the page about gifts or jokers when the player is looking at these.</summary>
public sealed class AlbumInfoView : BaseAlbumView, IAlbumInfoView
{
    private const int GiftPage = 3;
    private const int JokerPage = 5;

    private FeatureInfoPopup? _pages;

    public bool isActive => _pages is { IsDestroyed: false, isLeaving: false };

    public void Open()
    {
        if (isActive || !controller.hasInfo)
            return;
        _pages = controller.skin!.viewTemplates["info"].Create<FeatureInfoPopup>(Bg.V.floatLayer);
        _pages.firstPage = controller.currentViewState switch
        {
            eViewState.gift => GiftPage,
            eViewState.joker => JokerPage,
            _ => 0,
        };
        _pages.OnClosed(controller.CloseInfo);
        Bg.C.popups.OpenPopupOnTop(_pages, controller.popup!.Node, 100, addCanvas: true);
    }

    public void Close()
    {
        if (isActive)
            _pages!.DestroyPopup();
    }

    protected override void OnModel() { }
}
