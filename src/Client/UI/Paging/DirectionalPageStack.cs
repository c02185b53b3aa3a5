using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>
/// Pages that lie on each other like cards: the next one slides in over the present one, and back again. Buttons, code and
/// dragging turn them. The owner has to give each page its id before the start.
/// </summary>
public partial class DirectionalPageStack : BgViewBehaviour
{
    /// <summary>
    /// How much farther than one step a page slides when several pages are turned at once, as a share of a step.
    /// </summary>
    private const float Beyond = 0.15f;

    [FromView]
    private readonly Node _pageContainer = null!;

    [FromView(Optional = true)]
    private readonly Button? _leftBtn = null,
        _rightBtn = null;

    [FromView]
    private readonly Node _centerTransform = null!,
        _nextCenterTransform = null!,
        _leftEdgeTransform = null!,
        _rightEdgeTransform = null!;

    private DirectionalPageStackInput _inputController = null!;

    /// <summary>Whether the pages are still, follow the player's drag, or slide by themselves.</summary>
    public enum State
    {
        Static = 0,
        InputMove = 1,
        AutoMove = 2,
    }

    /// <summary>
    /// The direction in which a page slides: left when it enters, and right when it leaves. In a mirrored view, the page moves to
    /// the opposite side.
    /// </summary>
    public enum Direction
    {
        None = 0,
        Left = -1,
        Right = 1,
    }

    /// <summary>Raised with the new page's id when the current page has changed.</summary>
    public Signal<int> onPageChange { get; } = new();

    /// <summary>Raised when the owner has to show (true) or hide (false) a page.</summary>
    public Signal<(Node page, bool isOn)> onPageStateChange { get; } = new();

    public Signal<State> onStateChange { get; } = new();

    public Signal onPageSwipeStart { get; } = new();

    public Signal onPageSwipeComplete { get; } = new();

    /// <summary>Whether the player can slide the whole stack away, to the id -1 before the first page.</summary>
    public bool allowNegativeIndex { get; set; } = true;

    /// <summary>The seconds that a page takes to slide over the full distance.</summary>
    public float transitionDuration { get; set; } = 0.4f;

    public float transitionMinDuration { get; set; } = 0.15f;

    /// <summary>Whether a page takes less time when it has less than the full distance to slide.</summary>
    public bool relativeTransitionDuration { get; set; } = true;

    public Ease transitionEase { get; set; } = Ease.InOutSine;

    /// <summary>The easing with which a page finds its place after the player has let it go.</summary>
    public Ease snapTransitionEase { get; set; } = Ease.OutSine;

    /// <summary>How fast a dragged page follows the pointer: just as fast with 60, half as fast with 30.</summary>
    public float dragSpeedMultiplier { get; set; } = 28;

    /// <summary>The largest distance by which a dragged page moves in a frame; 0 for no limit.</summary>
    public float dragMaxSpeed { get; set; } = 100;

    /// <summary>Whether the stack logs what it does with its pages, for developers.</summary>
    public bool debugMode { get; set; }

    public State state { get; private set; }

    public int currentId { get; private set; }

    public int prevId { get; private set; }

    public bool isMoving => state != State.Static;

    /// <summary>Whether no page is moving or dragged, and no move is waiting to begin.</summary>
    public bool isSettled => !isMoving && _autoMoveRequest == null && !_inputController.isPanning;

    /// <summary>The id of the page to which the stack slides; null while it is at rest or dragged.</summary>
    public int? destId => _autoMove?.endId;

    public Node pageContainer => _pageContainer;

    public int pageCount => _pageContainer.Children.Count;

    public float centerX => XOf(_centerTransform);

    /// <summary>The distance between a page and the next one beside it.</summary>
    public float pageStepX => nextCenterX - centerX;

    public bool IsInteractable => _inputController.IsInteractable;

    private float nextCenterX => XOf(_nextCenterTransform);

    private float outsideX => nextCenterX + Beyond * pageStepX;

    private static float panSensitivity => BgConsts.IsMobile ? 0.95f : 0.1f;

    /// <summary>
    /// The position beyond which a leaving page slides out when the player lets it go. A page that is flung
    /// out needn't get that far.
    /// </summary>
    private float maxX => float.Lerp(XOf(_leftEdgeTransform), centerX, panSensitivity);

    /// <summary>
    /// The position below which an entering page slides in when the player lets it go. A page that is flung
    /// in needn't get that far.
    /// </summary>
    private float minX => float.Lerp(XOf(_rightEdgeTransform), nextCenterX, panSensitivity);

    public void SetBounds(Node rect) => _inputController.SetBounds(rect);

    public void SetInteractable(bool value) => _inputController.SetInteractable(value);

    public void RefreshControls() => ToggleControls(HasPrev(), HasNext());

    public void ToggleControls(bool left, bool right)
    {
        _leftBtn?.Node.Active = left;
        _rightBtn?.Node.Active = right;
    }

    public void DisableControls() => ToggleControls(false, false);

    /// <summary>
    /// The position of a page along the stack. It grows towards the next page, also where people read from right to left.
    /// </summary>
    public static float GetX(Node page) => Along(page, page.LocalPosition.X);

    public static void SetX(Node page, float x) =>
        SetPagePosition(page, new SKPoint(Along(page, x), page.LocalPosition.Y));

    public static void SetPagePosition(Node page, SKPoint position) => page.LocalPosition = position;

    protected override void OnCreate() =>
        _inputController =
            Node.Get<DirectionalPageStackInput>()
            ?? throw new InvalidOperationException($"'{Node.Path}' has no {nameof(DirectionalPageStackInput)}.");

    protected override void Init()
    {
        base.Init();
        var page = FindPage(currentId);
        var center =
            page != null ? currentId
            : pageCount > 0 ? _viewIds[GetPage(0)]
            : -1;
        Layout(FindPage(center)?.Index ?? -1);
        SetIndex(center);
        RefreshControls();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (_leftBtn != null)
            listeners.Add(_leftBtn.OnClick, () => MovePrev(true));
        if (_rightBtn != null)
            listeners.Add(_rightBtn.OnClick, () => MoveNext(true));
    }

    /// <summary>Ends a slide that is under way, so that the pages are in their places when the stack is shown again.</summary>
    protected override void OnRemoved()
    {
        base.OnRemoved();
        _tween?.Complete();
    }

    protected override void OnUpdate() => Step();

    protected override bool Idle => isSettled;

    /// <summary>
    /// Converts a horizontal distance on the screen to one along the stack, or back: in a mirrored view, the sign changes.
    /// </summary>
    internal static float Along(Node node, float x) => node.IsMirrored ? -x : x;

    private void LogForDebug(string what)
    {
        if (debugMode)
            Bg.Report($"{Scene.Clock.Frame} {what}");
    }

    private float XOf(Node anchor) => Along(anchor, Place(anchor).X);

    private SKPoint Place(Node anchor) => _pageContainer.FromWorld(anchor.WorldPosition);
}
