/*
 * Lays out and paints a text that is being edited. Changes go through Refresh, which drops the
 * cached layouts and restarts the blinking; the next read of Layout builds a new one from the
 * edited text and the composition. Draw first scrolls to the caret, then paints selection,
 * underline, text and caret in the coordinates of the layout. The scroll offset links these to the
 * field: it is subtracted for painting and added when a pointer position is looked up.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Draws the field: its text or placeholder, the selection and the caret.</summary>
public sealed partial class TextInput
{
    private const float CaretWidth = 2;
    private const double BlinkTime = 0.53;

    private static readonly SKColor SelectionColor = Css.Color("rgba(134,255,217,.35)");

    private TextStyle _textStyle = new();
    private TextFrame _frame = new() { VerticalAlign = VerticalAlign.Middle };
    private string _placeholder = "";
    /// <summary>
    /// Text that an input method is still composing. It is shown at the caret but isn't part of the
    /// edited text.
    /// </summary>
    private string _composition = "";
    private int _compositionCaret;
    private TextLayout? _layout;
    private TextLayout? _hint;
    /// <summary>
    /// The size and reading direction for which the layout was made; a difference from the node's
    /// makes it stale.
    /// </summary>
    private SKSize _layoutSize;
    private bool _layoutMirrored;
    private SKPoint _scroll;
    private Routine? _blinking;
    private bool _showsCaret;

    public TextStyle TextStyle
    {
        get => _textStyle;
        set => Set(ref _textStyle, value);
    }

    public TextAlign Align
    {
        get => _frame.Align;
        // Frames are compared by value, so setting the same alignment again changes nothing.
        set => Set(ref _frame, _frame with { Align = value });
    }

    public TextDirection Direction
    {
        get => _frame.Direction;
        set => Set(ref _frame, _frame with { Direction = value });
    }

    /// <summary>The text that is shown while the field is empty.</summary>
    public string Placeholder
    {
        get => _placeholder;
        set => Set(ref _placeholder, value);
    }

    public SKRect CaretArea
    {
        get
        {
            var caret = Caret;
            // The offset is the one from the last drawing, since only ShowCaret updates it.
            caret.Offset(-_scroll.X, -_scroll.Y);
            return Node.ToWorld.MapRect(caret);
        }
    }

    private SKRect Caret
    {
        get
        {
            var caret = Layout.CaretAt(_edited.Caret + (_composition.Length > 0 ? _compositionCaret : 0));
            // Centred on the gap between two letters, so half of the caret may stick out at either
            // end of the text.
            return SKRect.Create(caret.Left - CaretWidth / 2, caret.Top, CaretWidth, caret.Height);
        }
    }

    /// <summary>The layout of the text, including what an input method is composing.</summary>
    private TextLayout Layout
    {
        get
        {
            if (_layout != null && _layoutSize == Node.Size && _layoutMirrored == Node.IsMirrored)
                return _layout;
            // This also drops the placeholder's layout, which has no check of its own for a
            // changed size. Draw reads Layout before Hint for this reason.
            Forget();
            (_layoutSize, _layoutMirrored) = (Node.Size, Node.IsMirrored);
            return _layout = LayOut(Text.Insert(_edited.Caret, _composition), _textStyle);
        }
    }

    protected internal override float Bleed => CaretWidth;

    protected internal override void Draw(DrawContext context)
    {
        var canvas = context.Canvas;
        ShowCaret();
        canvas.Save();
        // Clipping comes before the translation, so the visible area stays with the field while
        // the text moves. The margin leaves room for a caret at the edge.
        canvas.ClipRect(SKRect.Inflate(Node.Bounds, CaretWidth, CaretWidth));
        canvas.Translate(-_scroll.X, -_scroll.Y);
        using var paint = new SKPaint { Color = context.Fade(SelectionColor) };
        foreach (var part in Layout.Cover(_edited.Start, _edited.End))
            canvas.DrawRect(part, paint);
        paint.Color = context.Fade(_textStyle.Color);
        // Underlines the composed part with a bar one unit high.
        foreach (var part in Layout.Cover(_edited.Caret, _edited.Caret + _composition.Length))
            canvas.DrawRect(part.Left, part.Bottom, part.Width, 1, paint);
        (Layout.Text.Length > 0 ? Layout : Hint).Draw(canvas, context.Fade(Color));
        if (_showsCaret)
            canvas.DrawRect(Caret, paint);
        canvas.Restore();
    }

    protected override void OnDisable() => Forget();

    /// <summary>
    /// The gradient is removed because it would be used instead of the faded colour.
    /// </summary>
    private TextLayout Hint =>
        _hint ??= LayOut(_placeholder, _textStyle with { Color = _textStyle.Color.Faded(0.5f), Gradient = null });

    /// <summary>
    /// The frame never wraps or shrinks the text, so a long one extends beyond the width and has to
    /// be scrolled.
    /// </summary>
    private TextLayout LayOut(string text, TextStyle style) =>
        new(
            text,
            style,
            _frame with
            {
                Width = Node.Width,
                Height = Node.Height,
                Align = Node.IsMirrored ? FromTheRight : Align,
            }
        );

    /// <summary>The alignment on a page that is read from right to left, where even Latin text begins at the right.</summary>
    private TextAlign FromTheRight => Align == TextAlign.Start ? TextAlign.Right : Stage.Direction.Mirror(Align);

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Refresh();
    }

    /// <summary>Has the field drawn anew after a change, and restarts the blinking of its caret.</summary>
    private void Refresh()
    {
        Forget();
        Changed();
        // The old routine must stop first, or two of them would switch the same caret.
        _blinking?.Stop();
        _showsCaret = IsFocused;
        if (IsFocused && IsLive)
            _blinking = Run(Blink());
    }

    private void Forget()
    {
        _layout?.Dispose();
        _hint?.Dispose();
        // Clearing both makes the next read build them again and lets this be called repeatedly.
        _layout = _hint = null;
    }

    private IEnumerator Blink()
    {
        while (true)
        {
            // Waiting comes first, so the caret stays visible for a full interval after each
            // change.
            yield return Wait.RealSeconds(BlinkTime);
            _showsCaret = !_showsCaret;
            Changed();
        }
    }

    private int IndexAt(SKPoint world)
    {
        var index = Layout.IndexAt(Node.FromWorld(world) + _scroll);
        // Takes the composition out of the index. With the caret at 3 and two composed characters,
        // 2 stays 2, 4 inside the composition becomes 3, and 7 becomes 5.
        return index <= _edited.Caret ? index : Math.Max(_edited.Caret, index - _composition.Length);
    }

    /// <summary>Scrolls a text that is too wide for the field to its caret. Without the focus, it isn't scrolled.</summary>
    private void ShowCaret()
    {
        if (!IsFocused)
        {
            _scroll = default;
            return;
        }
        var (caret, lines) = (Caret, Layout.Lines);
        var (left, right) = (lines.Min(l => l.Bounds.Left), lines.Max(l => l.Bounds.Right));
        _scroll.X = Follow(_scroll.X, caret.Left, caret.Right, left, right, Node.Width);
    }

    private static float Follow(float scroll, float caretStart, float caretEnd, float start, float end, float room)
    {
        if (end - start <= room)
            return 0;
        // Moves only as far as the caret requires. With a room of 100, no scroll and a caret from
        // 148 to 150, the result is 50.
        scroll = Math.Min(Math.Max(scroll, caretEnd - room), caretStart);
        // Text that isn't aligned left may start below 0, so the scroll may be negative. The extra
        // caret width at the end keeps a caret after the last letter in view.
        return Math.Clamp(scroll, Math.Min(start, 0), Math.Max(end - room, 0) + CaretWidth);
    }
}
