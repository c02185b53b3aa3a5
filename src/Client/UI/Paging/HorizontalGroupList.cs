/*
 * Turns pages by sliding one container sideways: page n is in view when the container's x is -n
 * times its width. The buttons, the wheel and the end of a drag go through ChangePage, which
 * checks the target, announces the turn and then slides or jumps there; both ways end in Arrive.
 * Until then currentPage keeps the old index, and _progressionT holds the share of a page by which
 * the strip has left it. DragPage sets that share, and the slide after a drag carries on from it.
 */
using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>
/// Pages of the same width, side by side in a strip that slides, with buttons for the next and the previous page.
/// </summary>
public class HorizontalGroupList : HorizontalDragableArea
{
    public const double MIN_SLIDE_DURATION = 0.1;
    public const double FULL_SLIDE_DURATION = 0.5;

    private static readonly Ease Turn = Ease.Bezier(0.3f, 0, 0.1f, 1);

    private readonly List<Node> _pages = [];

    [FromView(Optional = true)]
    private readonly Button? _btnNext = null;

    [FromView(Optional = true)]
    private readonly Button? _btnBack = null;

    [FromView]
    private readonly Node _container = null!;

    [FromView(Optional = true)]
    private readonly Graphic? _raycasterBlocker = null;

    private float _progressionT;
    private Tween? _slide;

    /// <summary>Raised when the strip of pages has moved.</summary>
    public Signal onLayoutChange { get; } = new();

    public int currentPage { get; private set; }

    public int prevPage { get; private set; }

    public bool nextPageAvailable => currentPage < _pages.Count - 1;

    public bool previousPageAvailable => currentPage > 0;

    public void AddPage(Node page)
    {
        page.MoveTo(_container);
        page.Scale = new SKPoint(1, 1);
        page.AnchorMin = page.AnchorMax = default;
        // The page count serves as the new page's index, so this has to run before the page joins
        // the list. With a width of 800 and a pivot of 0.5, the third page gets x = 1600 + 400.
        page.Position = new SKPoint(
            _container.Width * _pages.Count + page.Pivot.X * page.Width,
            page.Pivot.Y * page.Height
        );
        _pages.Add(page);
        OnFinishedAddingPages();
    }

    public void OnFinishedAddingPages()
    {
        UpdateButtons();
        SetRaycasterBlockerState(false);
    }

    public void ResetList()
    {
        _slide?.Kill();
        isAnimating = isDragging = false;
        _pages.ForEach(page => page.Destroy());
        _pages.Clear();
        currentPage = 0;
        _container.Position = default;
        UpdateButtons();
    }

    /// <summary>Ends a slide at once, on the page to which it leads.</summary>
    public void EndSlide() => _slide?.Complete();

    /// <summary>Moves to the page with the given index, also from the middle of another move.</summary>
    public IPromise GoToPage(int page, bool isAnimated)
    {
        // The slide has to end before the difference is taken. During a slide from 1 to 2, a
        // request for page 4 would otherwise give 3, which ChangePage would add to 2.
        EndSlide();
        return ChangePage(page - currentPage, isAnimated);
    }

    public override IPromise ChangePage(int change, bool isPageAnimate)
    {
        // A turn during a slide would otherwise start from the old page.
        _slide?.Complete();
        isDragging = false;
        prevPage = currentPage;
        var target = currentPage + change;
        // A turn past either end becomes a move back to the present page, with 0 as the announced
        // change. An empty list also ends up here.
        if (target < 0 || target >= _pages.Count)
            (target, change) = (currentPage, 0);
        onPageChangeStart.Raise((change, isPageAnimate));
        if (isPageAnimate && IsLive)
            return Slide(target, change);
        MoveStrip(-_container.Width * target);
        Arrive(target);
        return Promise.Resolved();
    }

    public override void DragPage(float totalOffset)
    {
        // The world scale brings the page width to the pointer's measure: a drag of -200 with a
        // width of 800 and a scale of 0.5 gives 0.5, half a page forwards.
        var way = -totalOffset / (_container.Width * _container.WorldScale);
        _progressionT = Math.Clamp(way, previousPageAvailable ? -1 : 0, nextPageAvailable ? 1 : 0);
        onDrag.Raise(_progressionT);
        MoveStrip(-_container.Width * (currentPage + _progressionT));
    }

    public void UpdateButtons()
    {
        Show(_btnNext, nextPageAvailable);
        Show(_btnBack, previousPageAvailable);
    }

    /// <summary>Sets whether clicks on the pages are blocked.</summary>
    public void SetRaycasterBlockerState(bool isBlocking)
    {
        if (_raycasterBlocker != null)
            _raycasterBlocker.Hittable = isBlocking;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (_btnNext != null)
            listeners.Add(_btnNext.OnClick, () => ChangePage(1, true));
        if (_btnBack != null)
            listeners.Add(_btnBack.OnClick, () => ChangePage(-1, true));
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _slide?.Complete();
    }

    protected override void OnDragStart(PointerEvent pointer)
    {
        base.OnDragStart(pointer);
        // Arrive lifts this block again, also when the page only returns to its place.
        SetRaycasterBlockerState(true);
    }

    private IPromise Slide(int target, int change)
    {
        var promise = new Promise();
        isAnimating = true;
        if (_btnNext != null)
            _btnNext.Interactable = false;
        if (_btnBack != null)
            _btnBack.Interactable = false;
        // The reported share ends at 1 or -1 even when several pages turn; only the strip covers
        // the whole distance.
        var end = Math.Sign(change);
        var (from, start, to) = (_progressionT, _container.Position.X, -_container.Width * target);
        // A page let go at 0.3 takes 0.35 seconds to reach 1, or 0.15 to return to 0.
        var duration = Math.Max(Math.Abs(from - end) * FULL_SLIDE_DURATION, MIN_SLIDE_DURATION);
        _slide = this.Tween().Number(0, 1, duration, Step, Turn).OnDone(End);
        return promise;

        void Step(double share)
        {
            _progressionT = from + (end - from) * (float)share;
            onDrag.Raise(Math.Clamp(_progressionT, -1, 1));
            MoveStrip(start + (to - start) * (float)share);
        }

        void End()
        {
            isAnimating = false;
            // Updates currentPage and the buttons before the promise resolves, so whoever waits
            // for it finds the new page in place.
            Arrive(target);
            promise.Resolve();
        }
    }

    private void Arrive(int target)
    {
        _progressionT = 0;
        currentPage = target;
        UpdateButtons();
        SetRaycasterBlockerState(false);
        onPageChangedEnd.Raise(target);
        onLayoutChange.Raise();
    }

    private void MoveStrip(float x)
    {
        _container.Position = new SKPoint(x, _container.Position.Y);
        onLayoutChange.Raise();
    }

    private static void Show(Button? button, bool isUsable)
    {
        if (button == null)
            return;
        button.Interactable = isUsable;
        button.Node.Active = isUsable;
    }
}
