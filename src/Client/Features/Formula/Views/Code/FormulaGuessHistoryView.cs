using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Formula;

/// <summary>The judged rows of the present code, the newest last.</summary>
public sealed class FormulaGuessHistoryView : FormulaBaseModelReceiverView, IFormulaGuessHistoryView
{
    /// <summary>How many judged rows are seen at once. From this number on, the view also shows arrows for scrolling.</summary>
    private const int NUMBER_OF_ROWS_TO_SHOW_ARROW_UP_INDICATOR = 4;

    /// <summary>From this number of judged rows on, there is no room for the hint below them.</summary>
    private const int RowsAboveHint = 3;

    private const float RowHeight = 56;
    private const float MoveTime = 0.42f;

    private static readonly Ease MoveEase = Ease.Bezier(.45f, 0, .2f, 1);

    [FromView("content")]
    private readonly Node _historyRowsContainer = null!;

    [FromView]
    private readonly Node _newAddedRowPosition = null!,
        _fakeRow = null!,
        _hint = null!;

    [FromView]
    private readonly Button _downArrow = null!,
        _upArrow = null!;

    [FromView]
    private readonly ScrollView _scrollRect = null!;

    private readonly List<FormulaHistoryRowItemView> _historyRows = [];

    private bool HasArrows => _historyRows.Count >= NUMBER_OF_ROWS_TO_SHOW_ARROW_UP_INDICATOR;

    public IEnumerator AnimateNewHistoryRowRoutine(IReadOnlyList<FormulaOrbModel> rowData)
    {
        TryRemoveHistoryRow();
        var line = Math.Min(_historyRows.Count, NUMBER_OF_ROWS_TO_SHOW_ARROW_UP_INDICATOR - 1);
        _newAddedRowPosition.LocalPosition = new SKPoint(
            _newAddedRowPosition.LocalPosition.X,
            _scrollRect.Node.LocalPosition.Y - _scrollRect.Node.Height / 2 + (line + .5f) * RowHeight
        );
        if (CreateHistoryRow(rowData, isNew: true) is not { } row)
            yield break;
        services.PlaySound(FormulaLounge.SOUND_CURRENT_ROW_TO_HISTORY_MOVEMENT);
        MakeRoom();
        yield return row.AnimateToHistoryPosition(StartOf(row), MoveTime, MoveEase);
        _fakeRow.Active = false;
        row.Node.MoveTo(_historyRowsContainer);
        ResetScrollPosition();
    }

    protected override void OnModel()
    {
        _scrollRect.OnScroll.Add(_ => UpdateScrollState());
        _upArrow.OnClick.Add(() => ScrollBy(-RowHeight));
        _downArrow.OnClick.Add(() => ScrollBy(RowHeight));
        Listen(controller.onPlanChanged, CreateHistoryRows);
        Listen(controller.onGuessFinalOrbSequenceStart, ResetScrollPosition);
        Listen(controller.onInteractableChange, _ => UpdateScrollState());
        CreateHistoryRows();
    }

    private void CreateHistoryRows()
    {
        _historyRows.ForEach(row => row.Node.Destroy());
        _historyRows.Clear();
        _fakeRow.Active = false;
        ShowHint();
        foreach (var row in controller.tierHistory)
            CreateHistoryRow(row, isNew: false);
        ResetScrollPosition();
    }

    private void ShowHint() => _hint.Active = _historyRows.Count < RowsAboveHint;

    private FormulaHistoryRowItemView? CreateHistoryRow(IReadOnlyList<FormulaOrbModel> rowData, bool isNew)
    {
        var row = controller
            .GetHistoryRowTemplate()
            ?.Create<FormulaHistoryRowItemView>(isNew ? _newAddedRowPosition : _historyRowsContainer);
        if (row == null)
            return null;
        row.Init(controller, rowData, isNew);
        _historyRows.Add(row);
        ShowHint();
        return row;
    }

    /// <summary>Removes the oldest row if the history is full.</summary>
    private void TryRemoveHistoryRow()
    {
        if (_historyRows.Count == 0 || _historyRows.Count < controller.maxHistoryRecord)
            return;
        _historyRows[0].Node.Destroy();
        _historyRows.RemoveAt(0);
    }

    /// <summary>The place from which a judged row flies to the earlier ones: where the player has laid it.</summary>
    private SKPoint StartOf(FormulaHistoryRowItemView row) =>
        controller.GetSubView<FormulaCurrentGuessRowView>() is { } laid
            ? new SKPoint(row.Node.WorldPosition.X, laid.Node.WorldCenter.Y)
            : row.Node.WorldPosition;

    /// <summary>Scrolls the earlier rows up to make room for the one that was just judged.</summary>
    private void MakeRoom()
    {
        _newAddedRowPosition.SortingOrder = FormulaBankOrbView.InAir;
        _fakeRow.MoveToFront();
        _fakeRow.Active = true;
        Node.Scene.Layouts.Settle();
        _scrollRect.ScrollTo(float.MaxValue, MoveTime, MoveEase);
    }

    private void ScrollBy(float way) => _scrollRect.ScrollTo(_scrollRect.Offset + way, 0.2);

    private void ResetScrollPosition()
    {
        _newAddedRowPosition.SortingOrder = null;
        Node.Scene.Layouts.Settle();
        _scrollRect.Position = 1;
        UpdateScrollState();
    }

    private void UpdateScrollState()
    {
        _scrollRect.PlayerScrolls = HasArrows && controller.isInteractable;
        _upArrow.Node.Active = _downArrow.Node.Active = HasArrows;
        _upArrow.Interactable = _scrollRect.Offset > 1;
        _downArrow.Interactable = _scrollRect.Offset < _scrollRect.Range - 1;
    }
}

/// <summary>One row in the list of judged rows.</summary>
public sealed class FormulaHistoryRowItemView : Component
{
    /// <summary>The size of orbs in the row that the player lays, as a multiple of their size in judged rows.</summary>
    private const float LaidSize = 82f / 44;

    [FromView]
    private readonly Node _orbsContainer = null!;

    private readonly List<FormulaHistoryOrbView> _historyRowOrbs = [];

    /// <param name="isNew">Whether the row was judged just now. Its dimples then appear once it has flown to its place.</param>
    public void Init(BaseFormulaController controller, IReadOnlyList<FormulaOrbModel> rowData, bool isNew)
    {
        if (controller.GetHistoryOrbTemplate() is not { } template)
            return;
        for (var i = 0; i < rowData.Count; i++)
        {
            var orb = template.Create<FormulaHistoryOrbView>(_orbsContainer);
            FormulaColumns.Place(orb.Node, i, rowData.Count);
            orb.Init(controller, rowData[i], isNew);
            _historyRowOrbs.Add(orb);
        }
    }

    /// <summary>Lets the row fly to its place among the judged rows. Its orbs shrink on the way.</summary>
    public IEnumerator AnimateToHistoryPosition(SKPoint start, double time, Ease ease)
    {
        var rest = FormulaColumns.ScaleOf(_historyRowOrbs.Count).X;
        foreach (var orb in _historyRowOrbs)
            orb.Node.Tween().Scale(rest, time, ease, from: rest * LaidSize);
        yield return Node.Tween().MoveWorld(Node.WorldPosition, time, ease, start);
        _historyRowOrbs.ForEach(orb => orb.PlayTransitionBottomPlatformToOnAnimation());
    }
}

/// <summary>An orb in a judged row.</summary>
public sealed class FormulaHistoryOrbView : FormulaBaseOrbView
{
    /// <summary>The animation layer of the orb's dimple.</summary>
    private const int ANIMATION_LAYER_BOTTOM_PLATFORM = 1;

    [FromView]
    private readonly Picture _brokenOrbIcon = null!,
        _glowOrbIcon = null!;

    public void Init(BaseFormulaController controller, FormulaOrbModel orbData, bool isNewRowAfterFeedback)
    {
        Init(controller);
        _orbData = orbData;
        UpdateView();
        if (isNewRowAfterFeedback)
            _anim.Play("bottom_platform_idle_off", ANIMATION_LAYER_BOTTOM_PLATFORM);
    }

    public override void UpdateView()
    {
        UpdateOrbSprite(_orbData!.colorId);
        _anim.Play(isConfirmed ? ANIMATION_IDLE_CONFIRMED : "idle_failed");
    }

    public void PlayTransitionBottomPlatformToOnAnimation() =>
        _anim.Play("bottom_platform_transition_from_off_to_on", ANIMATION_LAYER_BOTTOM_PLATFORM);

    protected override void UpdateOrbSprite(int colorId)
    {
        base.UpdateOrbSprite(colorId);
        if (BaseFormulaController.IsOrbIdEmpty(colorId))
            return;
        _brokenOrbIcon.Sprite = _iFormula.GetBrokenOrbSprite(colorId);
        _glowOrbIcon.Sprite = _iFormula.GetOrbGlowSprite(colorId);
    }
}
