using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>How the scene gets onto a canvas: as a whole, or only where something has changed.</summary>
public sealed partial class Scene
{
    /// <summary>When more of the picture than this share is out of date, one drawing of the whole is quicker.</summary>
    private const float MostlyNew = 0.75f;

    private readonly Survey _survey = new();
    private readonly Backdrops _backdrops = new();
    private readonly List<SKRectI> _drawn = [];
    private readonly List<SKRectI> _outlined = [];
    private Alarm? _forgetting;
    private bool _outlines;
    private bool _isAllNew = true;

    /// <summary>True when the picture may be out of date.</summary>
    public bool NeedsDraw { get; private set; } = true;

    /// <summary>Frames what a drawing has changed, until the next one changes something: for those who look what it costs.</summary>
    public bool OutlinesChanges
    {
        get => _outlines;
        set
        {
            _outlines = value;
            _outlined.Clear();
            Redraw();
        }
    }

    /// <summary>Nothing is left of the last picture: the next frame draws the whole.</summary>
    public void Redraw() => _isAllNew = NeedsDraw = true;

    /// <summary>Draws the whole scene on a canvas of <see cref="Pixels"/> size.</summary>
    public void Draw(SKCanvas canvas)
    {
        Redraw();
        DrawChanges(canvas);
    }

    /// <summary>
    /// Brings a canvas up to date that shows the scene as it was last drawn. The answer, good until the next drawing, says
    /// in which rectangles something was drawn.
    /// </summary>
    public IReadOnlyList<SKRectI> DrawChanges(SKCanvas canvas)
    {
        _current = this;
        using var drawing = ImageStore.Shared.BeginDrawing();
        NeedsDraw = false;
        _survey.Run(Root, View, Pixels);
        if (_isAllNew)
            _backdrops.Clear();
        _backdrops.Begin(Root, _survey.Changes, _survey.Round);
        CollectPatches();
        if (_outlines && _drawn.Count > 0)
            RenewOutlines();
        foreach (var patch in _drawn)
            if (!DrawBeforeBackdrop(canvas, patch))
                Draw(canvas, patch);
        _survey.Clear();
        foreach (var patch in _outlined)
            Outline(canvas, patch);
        Clock.Rest();
        return _drawn;
    }

    /// <summary>Draws the whole picture that was drawn last once more, as it was, for whoever wants a copy.</summary>
    public void DrawAgain(SKCanvas canvas)
    {
        _current = this;
        using var drawing = ImageStore.Shared.BeginDrawing();
        Draw(canvas, SKRectI.Create(Pixels));
    }

    /// <summary>Grows with everything that looks or stands differently than before.</summary>
    internal long Changes { get; private set; }

    internal void Noted(News news)
    {
        NeedsDraw = true;
        if (news != News.Again)
            Changes++;
    }

    internal void Lose(Node node)
    {
        var survey = _survey;
        for (var above = node.Parent; above != null; above = above.Parent)
            survey = above.Get<Still>()?.Survey ?? survey;
        survey.Lose(node, node.Parent!);
    }

    /// <summary>While the window's edge is dragged, they still do.</summary>
    private void ForgetImagesOfBefore()
    {
        var moment = ImageStore.Shared.Now;
        _forgetting?.Cancel();
        _forgetting = After(2, () => ImageStore.Shared.ForgetUnusedSince(moment));
    }

    private SKMatrix View => SKMatrix.CreateScale(PixelsPerUnit, PixelsPerUnit);

    private void Draw(SKCanvas canvas, SKRectI patch) => Draw(canvas, patch, null, false);

    /// <summary>Draws only what moves and what lies over it, if there is a picture of the rest; false when there is none.</summary>
    private bool DrawBeforeBackdrop(SKCanvas canvas, SKRectI patch)
    {
        if (_backdrops.Find(patch, Take) is not { } behind)
            return false;
        canvas.Save();
        canvas.ClipRect(patch);
        behind.Copy(canvas);
        canvas.Restore();
        if (Draw(canvas, patch, behind.Front, false))
            return true;
        behind.Forget();
        return false;

        void Take(Backdrop backdrop, SKRectI area, Node front) =>
            backdrop.Take(front, area, Pixels, pixels => Draw(pixels, area, front, true));
    }

    /// <param name="canvas">Where to.</param>
    /// <param name="patch">The part that is drawn.</param>
    /// <param name="border">Draws only what comes from this node on, or what lies behind it.</param>
    /// <param name="isBehind">Which of these.</param>
    /// <returns>Whether the border was met.</returns>
    private bool Draw(SKCanvas canvas, SKRectI patch, Node? border, bool isBehind)
    {
        canvas.Save();
        canvas.ClipRect(patch);
        var context = new DrawContext(canvas, View)
        {
            Patch = patch,
            Round = _survey.Round,
            Border = border,
            IsBehind = isBehind,
        };
        context.Draw(Root);
        context.DrawLifted();
        canvas.Restore();
        return context.IsBorderMet;
    }

    private void CollectPatches()
    {
        _drawn.Clear();
        var whole = SKRectI.Create(Pixels);
        if (_isAllNew || _survey.Patches.Area > MostlyNew * whole.Area())
            _drawn.Add(whole);
        else
            foreach (var patch in _survey.Patches.All)
                if (patch.Meets(whole))
                    _drawn.Add(patch.Within(whole));
        _isAllNew = false;
    }

    /// <summary>What had a frame is drawn once more without it.</summary>
    private void RenewOutlines()
    {
        var changed = _drawn.ToArray();
        _drawn.AddRange(_outlined);
        _outlined.Clear();
        _outlined.AddRange(changed);
    }

    private static void Outline(SKCanvas canvas, SKRectI patch)
    {
        using var paint = new SKPaint { Color = SKColors.Magenta, IsStroke = true };
        canvas.DrawRect(patch.Left + .5f, patch.Top + .5f, patch.Width - 1, patch.Height - 1, paint);
    }

    private static void ReportLooksOf(Component component)
    {
        if (component is Wrapper)
            component.Node.Report(News.Looks | News.Place);
        else if (component is Graphic)
            component.Node.Changed();
    }
}
