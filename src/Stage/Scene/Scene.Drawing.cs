using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Draws the scene on a canvas, either completely or only where something has changed.</summary>
public sealed partial class Scene
{
    /// <summary>The share of the picture above which drawing everything is quicker than drawing only the changes.</summary>
    private const float MostlyNew = 0.75f;

    private readonly Survey _survey = new();
    private readonly Backdrops _backdrops = new();
    private readonly List<SKRectI> _drawn = [];
    private readonly List<SKRectI> _outlined = [];
    private Alarm? _forgetting;
    private bool _outlines;
    private bool _isAllNew = true;

    /// <summary>Whether the picture may be out of date.</summary>
    public bool NeedsDraw { get; private set; } = true;

    /// <summary>Whether each drawing outlines what it has changed, to see how much is drawn.</summary>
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

    /// <summary>Makes the next frame draw the whole scene, for example because the last picture is lost.</summary>
    public void Redraw() => _isAllNew = NeedsDraw = true;

    /// <summary>Draws the whole scene on a canvas of the size <see cref="Pixels"/>.</summary>
    public void Draw(SKCanvas canvas)
    {
        Redraw();
        DrawChanges(canvas);
    }

    /// <summary>
    /// Updates a canvas that shows the scene as it was last drawn. Returns the rectangles in which something was drawn; they are
    /// valid until the next drawing.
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
        Clock.EndWork();
        return _drawn;
    }

    /// <summary>
    /// Draws the whole scene once more, on another canvas. This has to follow a drawing, which finds out where the nodes are.
    /// </summary>
    public void DrawAgain(SKCanvas canvas)
    {
        _current = this;
        using var drawing = ImageStore.Shared.BeginDrawing();
        Draw(canvas, SKRectI.Create(Pixels));
    }

    /// <summary>A number that grows with every change of a node's look or place.</summary>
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

    /// <summary>
    /// Drops the images that weren't used since the window's size changed. This waits for two seconds, since the player may still
    /// be dragging the window's edge.
    /// </summary>
    private void ForgetImagesOfBefore()
    {
        var moment = ImageStore.Shared.Now;
        _forgetting?.Cancel();
        _forgetting = After(2, () => ImageStore.Shared.ForgetUnusedSince(moment));
    }

    private SKMatrix View => SKMatrix.CreateScale(PixelsPerUnit, PixelsPerUnit);

    private void Draw(SKCanvas canvas, SKRectI patch) => Draw(canvas, patch, null, false);

    /// <summary>
    /// Draws only the moving nodes and those in front of them, on a picture of the rest; false when there is no such picture or
    /// it can't be used.
    /// </summary>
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

    /// <param name="patch">The part of the picture to draw.</param>
    /// <param name="border">The node that divides the drawing into two halves; null draws everything.</param>
    /// <param name="isBehind">Whether to draw the half behind the border, and not the one that begins with it.</param>
    /// <returns>Whether the drawing reached the border.</returns>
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

    /// <summary>
    /// Has the outlined parts drawn again, which removes their outlines, and notes the parts that have changed now as the
    /// next to be outlined.
    /// </summary>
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
