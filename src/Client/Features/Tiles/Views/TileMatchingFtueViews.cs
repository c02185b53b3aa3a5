using System.Collections;

namespace Kestrune.Client.Features.Tiles;

/// <summary>
/// The introduction to tile matching: lets the player draw a tile, and then explains matches, prizes, boosters and the lucky die.
/// </summary>
public sealed class TileMatchingMainFtueView : LoungeGuideView<BaseTileMatchingController>, ITileMatchingMainFtueView
{
    private const double _delayBeforeFtueStart = 0.5;

    public eSecondryViewState viewState => eSecondryViewState.mainFtue;

    /// <summary>Begins the introduction, and ends when the player can draw.</summary>
    public IEnumerator StartFtue()
    {
        yield return Wait.Seconds(_delayBeforeFtueStart);
        Begin(Acts());
    }

    /// <summary>Goes on to the next step, as a click does, since the player can't leave the introduction.</summary>
    public void HandleBackClick() => TryGoOn();

    private IEnumerator Acts()
    {
        if (
            controller.GetSubView<TileMatchingTileContainerView>() is not { } bar
            || controller.GetSubView<ITileStacksView>() is not { } stacks
        )
            yield break;
        if (controller.isTileBarEmpty)
        {
            var isDrawing = false;
            var isDrawn = false;
            Listen(controller.onTileDrawSequenceStart, () => isDrawing = true);
            Listen(controller.onTileDrawSequenceEnd, () => isDrawn = true);
            Show(stacks.Node, "TileMatching ftue draw");
            yield return Wait.Until(() => isDrawing);
            Clear();
            yield return Wait.Until(() => isDrawn);
        }
        yield return Explain(bar.GetTileView(0)!.Node, "TileMatching ftue tile");
        yield return ShowMatch(bar);
        if (controller.GetSubView<ITileMatchingTierView>() is { } tier)
            yield return Explain(tier.Node, "TileMatching ftue tier");
        if (controller.GetSubView<ITileMatchingPlanView>() is { } plan)
            yield return Explain(plan.Node, "TileMatching ftue plan");
        if (controller.GetSubView<IHammerBoosterButtonView>() is { } hammer)
        {
            Show(hammer.Node.Parent!, "TileMatching info boosters");
            yield return WaitForClickAlone();
        }
        if (controller.GetSubView<ITileMatchingDieSelectButtonView>() is { } die)
        {
            var isChoosing = false;
            Listen(controller.onDieSelectionViewOpen, () => isChoosing = true);
            Show(die.Node, "TileMatching ftue die");
            yield return Wait.Until(() => isChoosing);
        }
        controller.OnMainFtueFinish();
        End();
    }

    /// <summary>
    /// Explains matches: shows two more tiles like the drawn one beside it, and how the three turn into stars. They don't count, and
    /// the drawn tile lies in the bar again afterwards.
    /// </summary>
    private IEnumerator ShowMatch(TileMatchingTileContainerView bar)
    {
        if (controller.lastBarContainerTiles is not [{ isEmpty: false } tile, ..])
            yield break;
        var places = Enumerable.Range(0, 3).Select(i => bar.GetTileView(i)!).ToList();
        places.ForEach(place => place.SetupTileData(tile));
        yield return Explain(places[1].Node, "TileMatching ftue match", places[0].Node, places[2].Node);
        bar.PullUIForFtue();
        try
        {
            yield return bar.TurnIntoStars(
                0,
                places.Count,
                [tile, tile, tile, .. controller.lastBarContainerTiles.Skip(places.Count)],
                isMinijackpot: false
            );
        }
        finally
        {
            bar.RestoreUIAfterFtue();
        }
        controller.refreshTilesAfterFtue.Raise();
    }

    private IEnumerator Explain(Node about, string text, params Node[] besides)
    {
        Show(about, text);
        var putBack = besides.Select(other => other.PullUIForFtue(1)).ToList();
        try
        {
            yield return WaitForClick();
        }
        finally
        {
            putBack.ForEach(back => back());
        }
    }
}

/// <summary>Explains a kind of tile that the player has drawn for the first time in a plan.</summary>
public sealed class TileMatchingNewTileFtueView : LoungeModule<BaseTileMatchingController>, ITileMatchingNewTileFtueView
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly TileMatchingTileItemView _tileView = null!;

    [FromView]
    private readonly Button _closeFtueBtn = null!;

    [FromView]
    private readonly Label _boosterText = null!,
        _twinText = null!,
        _minijackpotText = null!;

    private bool _isWaitingForUserClick;

    public eSecondryViewState viewState => eSecondryViewState.newTileFtue;

    public bool isActive => _container.Active;

    /// <summary>Explains a tile. Booster tiles are explained together with the bar that they fill.</summary>
    public IEnumerator ShowFtue(TileMatchingTileModel tile)
    {
        _container.Active = _isWaitingForUserClick = true;
        _tileView.SetupTileData(tile);
        _boosterText.Node.Active = tile.tileType == TileMatchingTileTypes.TILE_TYPE_BOOSTERS;
        _twinText.Node.Active = tile.tileType == TileMatchingTileTypes.TILE_TYPE_TWINS;
        _minijackpotText.Node.Active = tile.tileType == TileMatchingTileTypes.TILE_TYPE_MINIJACKPOT;
        Node.Get<Animator>()!.Play("enter");
        var putBack = _boosterText.Node.Active
            ? controller.GetSubView<ITileMatchingBoosterProgressBarView>()?.Node.PullUIForFtue(1)
            : null;
        try
        {
            yield return Wait.Until(() => !_isWaitingForUserClick);
        }
        finally
        {
            _container.Active = false;
            putBack?.Invoke();
        }
    }

    public void HandleBackClick()
    {
        _isWaitingForUserClick = false;
        // The click that closes the explanation would otherwise also speed up the draw behind it.
        controller.GetSubView<ShowHaste>()?.Begin();
    }

    protected override void OnModel()
    {
        _container.Active = false;
        _tileView.Init(controller);
        services.LocaliseText(_boosterText, "TileMatching tile ftue booster");
        services.LocaliseText(_twinText, "TileMatching tile ftue twins");
        services.LocaliseText(_minijackpotText, "TileMatching tile ftue minijackpot");
        _closeFtueBtn.OnClick.Add(HandleBackClick);
    }
}

/// <summary>
/// Explains page by page what follows from matches when the player makes the first one in a plan: momentum, and a shelf that
/// mustn't become full.
/// </summary>
public sealed class TileMatchingMatchThreeFtueView
    : LoungeModule<BaseTileMatchingController>,
        ITileMatchingMatchThreeFtueView
{
    [FromView]
    private readonly Node _container = null!;

    [FromView("card")]
    private readonly DirectionalPageStackNew _pages = null!;

    [FromView]
    private readonly Button _nextBtn = null!;

    private bool _isWaitingForUserClick;

    public eSecondryViewState viewState => eSecondryViewState.matchThreeFtue;

    public bool isActive => _container.Active;

    public IEnumerator ShowFtue()
    {
        _container.Active = true;
        var bar = controller.GetSubView<TileMatchingTileContainerView>();
        bar?.PullUIForFtue();
        var momentum = controller.GetSubView<TileMatchingTileContainerMomentumView>()?.Node;
        var putBack = momentum?.PullUIForFtue(1);
        // A click on the momentum would otherwise open the same explanation once more.
        momentum?.Hittable = false;
        try
        {
            SayNext();
            _isWaitingForUserClick = true;
            while (_isWaitingForUserClick)
            {
                _pages.Step();
                yield return null;
                yield return Wait.Until(() => !_isWaitingForUserClick || !_pages.isSettled);
            }
        }
        finally
        {
            momentum?.Hittable = true;
            putBack?.Invoke();
            bar?.RestoreUIAfterFtue();
            _container.Active = false;
        }
    }

    public void HandleBackClick()
    {
        if (_pages.HasNext())
            _pages.MoveNext(true);
        else
            _isWaitingForUserClick = false;
        // The click that turns the page would otherwise also speed up the draw behind it.
        controller.GetSubView<ShowHaste>()?.Begin();
    }

    protected override void OnModel()
    {
        _container.Active = false;
        _nextBtn.OnClick.Add(HandleBackClick);
        _pages.onPageChange.Add(_ => SayNext());
    }

    private void SayNext() => services.PlaySound(TileMatchingLounge.SOUND_TOOLTIP_APPEARANCE);
}

/// <summary>
/// Lets a click beside an explanation close it. A click on a tower, which stands behind it, also draws the next tile.
/// </summary>
public sealed class TileMatchingFtueSurroundings : LoungeModule<BaseTileMatchingController>, IPointerClick
{
    /// <summary>
    /// The seconds in which clicks are ignored, since they were meant for the lounge and the player hasn't read anything yet.
    /// </summary>
    private const double IgnoredTime = 1;

    private double _shownSince;

    public void OnPointerClick(PointerEvent e)
    {
        if (Scene.Clock.RealTime < _shownSince + IgnoredTime)
            return;
        controller.DrawNext(controller.GetSubView<ITileStacksView>()?.FindStack(e.Position));
        controller.OnBackClick();
    }

    protected override void OnModel() { }

    protected override void OnEnable() => _shownSince = Scene.Clock.RealTime;
}
