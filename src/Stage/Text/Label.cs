using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Shows a text. A node whose size isn't set takes the size of the text.</summary>
public sealed class Label : Graphic, IMeasured
{
    /// <summary>The type size below which amounts in the millions are abbreviated instead of shrunk.</summary>
    private const float LeastForSums = 17;

    /// <summary>The share of the full type size below which amounts in the millions are abbreviated instead of shrunk.</summary>
    private const float LeastPartForSums = 0.6f;

    private string _text = "";
    private TextStyle _textStyle = new();
    private float? _fontSize;
    private SKColor? _fontColor;
    private TextFrame _frame = new()
    {
        Rich = true,
        Align = TextAlign.Center,
        VerticalAlign = VerticalAlign.Middle,
    };
    private TextLayout? _layout;
    private SKSize _layoutSize;
    private bool _layoutMirrored;
    private (float MostWidth, SKSize Size)? _measured;
    private SKSize _takenSize;

    public string Text
    {
        get => _text;
        set => Set(ref _text, value);
    }

    public TextStyle TextStyle
    {
        get => _textStyle;
        set => Set(ref _textStyle, value);
    }

    /// <summary>The type size; null for that of the style.</summary>
    public float? FontSize
    {
        get => _fontSize;
        set => Set(ref _fontSize, value);
    }

    /// <summary>The colour of the text; null for the colour or gradient of the style.</summary>
    public SKColor? FontColor
    {
        get => _fontColor;
        set => Set(ref _fontColor, value);
    }

    public TextAlign Align
    {
        get => _frame.Align;
        set => Set(ref _frame, _frame with { Align = value });
    }

    public VerticalAlign VerticalAlign
    {
        get => _frame.VerticalAlign;
        set => Set(ref _frame, _frame with { VerticalAlign = value });
    }

    /// <inheritdoc cref="TextFrame.Wrap"/>
    public bool Wrap
    {
        get => _frame.Wrap;
        set => Set(ref _frame, _frame with { Wrap = value });
    }

    /// <inheritdoc cref="TextFrame.Ellipsis"/>
    public bool Ellipsis
    {
        get => _frame.Ellipsis;
        set => Set(ref _frame, _frame with { Ellipsis = value });
    }

    /// <summary>
    /// The size to which the type may shrink until the text fits: the label's own or else that of its style. Null if the type
    /// doesn't shrink.
    /// </summary>
    public float? MinSize
    {
        get => _frame.MinSize ?? _textStyle.MinSize;
        set => Set(ref _frame, _frame with { MinSize = value });
    }

    public TextDirection Direction
    {
        get => _frame.Direction;
        set => Set(ref _frame, _frame with { Direction = value });
    }

    /// <summary>
    /// Whether tags are interpreted. Text from other people then has to go through <see cref="RichText.Escape"/>.
    /// </summary>
    public bool Rich
    {
        get => _frame.Rich;
        set => Set(ref _frame, _frame with { Rich = value });
    }

    /// <summary>The text as it is laid out in the node, with its lines and its actual type size.</summary>
    public TextLayout Layout
    {
        get
        {
            if (_layout != null && _layoutSize == Node.Size && _layoutMirrored == Node.IsMirrored)
                return _layout;
            _layout?.Dispose();
            (_layoutSize, _layoutMirrored) = (Node.Size, Node.IsMirrored);
            var frame = _frame with
            {
                Width = RoomIn(_layoutSize.Width),
                Height = RoomIn(_layoutSize.Height),
                MinSize = MinSize,
                Align = _layoutMirrored ? Stage.Direction.Mirror(Align) : Align,
                IsMirrored = _layoutMirrored,
            };
            _layout = new TextLayout(_text, Style, frame);
            if (Shorten(_layout.Size.Width * Style.Size / _layout.FontSize, frame.Width) is { } shorter)
            {
                _layout.Dispose();
                _layout = new TextLayout(shorter, Style, frame);
            }
            return _layout;
        }
    }

    protected internal override float Bleed
    {
        get
        {
            var (reach, box) = (Layout.Reach, Node.Bounds);
            return Math.Max(
                Math.Max(box.Left - reach.Left, reach.Right - box.Right),
                Math.Max(box.Top - reach.Top, reach.Bottom - box.Bottom)
            );
        }
    }

    private TextStyle Style =>
        (_fontSize, _fontColor) switch
        {
            (null, null) => _textStyle,
            (_, null) => _textStyle with { Size = _fontSize.Value },
            _ => _textStyle with { Size = _fontSize ?? _textStyle.Size, Color = _fontColor.Value, Gradient = null },
        };

    /// <summary>
    /// The size that the text takes up. If it may wrap or shrink, the text asks for no more than the given width.
    /// </summary>
    public SKSize Measure(float mostWidth)
    {
        // Kept, because nested layouts ask for the size many times.
        if (_measured?.MostWidth != mostWidth)
            _measured = (mostWidth, SizeWithin(mostWidth));
        return _measured.Value.Size;
    }

    protected internal override void Draw(DrawContext context)
    {
        if (!Layout.Draw(context.Canvas, context.Fade(Color), context.IsRescaling ? context.UsualPixelsPerUnit : null))
            context.DrawAgain();
    }

    protected override void OnEnable() => TakeSize();

    protected override void OnDisable() => Forget();

    private SKSize SizeWithin(float mostWidth)
    {
        var frame = _frame with { Width = _frame.Wrap ? mostWidth : float.PositiveInfinity, MinSize = null };
        using var layout = new TextLayout(_text, Style, frame);
        var size = layout.Size;
        if (Shorten(size.Width, mostWidth) is { } shorter)
            using (var other = new TextLayout(shorter, Style, frame))
                size = other.Size;
        // A text that may shrink asks for no more room than there is.
        return MinSize == null ? size : new SKSize(Math.Min(size.Width, mostWidth), size.Height);
    }

    /// <summary>
    /// The text with abbreviated millions, if the full text doesn't fit into its room at a readable size; null when it isn't
    /// abbreviated.
    /// </summary>
    private string? Shorten(float width, float room)
    {
        var full = Style.Size;
        var least = Math.Min(full, Math.Max(MinSize ?? full, Math.Max(LeastForSums, LeastPartForSums * full)));
        return Wrap || width * least <= (room + 1) * full ? null : ShortNumber.In(_text);
    }

    /// <summary>The width or height that the text may take up; without limit if the node has none.</summary>
    private static float RoomIn(float length) => length > 0 ? length : float.PositiveInfinity;

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Forget();
        Changed();
        TakeSize();
        Node?.RequestLayout();
    }

    private void Forget()
    {
        _layout?.Dispose();
        _layout = null;
        _measured = null;
    }

    /// <summary>
    /// Gives the node the size of its text, unless another size was set. The side at which the node is anchored stays in place.
    /// </summary>
    private void TakeSize()
    {
        if (!IsLive || Node.SizeDelta != _takenSize || Node.AnchorMin != Node.AnchorMax)
            return;
        var grown = Measure(float.PositiveInfinity) - _takenSize;
        _takenSize += grown;
        Node.SizeDelta = _takenSize;
        Node.Position += new SKPoint(
            (Node.Pivot.X - Node.AnchorMin.X) * grown.Width,
            (Node.Pivot.Y - Node.AnchorMin.Y) * grown.Height
        );
    }
}
