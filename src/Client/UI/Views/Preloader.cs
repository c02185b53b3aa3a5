using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>A waiting sign over a part of the screen, or all of it, while something loads.</summary>
public sealed class Preloader
{
    private readonly Node _view = new();
    private readonly RoundRectGraphic _modalBg;

    /// <param name="parent">The node to cover.</param>
    /// <param name="sortingOrder">The order of the sign's own layer, which blocks all clicks below it; null for no such layer.</param>
    public Preloader(Node? parent, int? sortingOrder = null)
    {
        _modalBg = new Node("background", _view).Stretch().Add<RoundRectGraphic>();
        _view.SortingOrder = sortingOrder;
        if (sortingOrder != null)
            _view.Add<HitArea>();
        Hide();
        if (parent != null)
            SetParent(parent);
        Spinner.Create(_view);
    }

    public Node gameobject => _view;

    public void SetParent(Node parent)
    {
        _view.Name = $"{parent.Name}_Preloader";
        parent.Add(_view);
        _view.Stretch();
    }

    public void Show() => Show(new DisplayConfig());

    public void Show(DisplayConfig config)
    {
        _modalBg.Enabled = config.showModalBg;
        _modalBg.Color = SKColors.Black.SetAlpha(config.modalBgAlpha);
        _view.Stretch();
        if (config.loaderRect is { } area && _view.Parent is { } parent)
        {
            var bounds = area.WorldBounds;
            var corner = parent.FromWorld(bounds.Location);
            var end = parent.FromWorld(new SKPoint(bounds.Right, bounds.Bottom));
            _view.At(corner.X, corner.Y, end.X - corner.X, end.Y - corner.Y);
        }
        _view.Active = true;
    }

    public void Hide() => _view.Active = false;

    /// <summary>The area that a waiting sign covers, and how far everything behind the sign is darkened.</summary>
    /// <param name="showModalBg">Whether everything behind the sign is darkened.</param>
    /// <param name="modalBgAlpha">How dark everything behind the sign gets, from 0 to 1.</param>
    /// <param name="loaderRect">The part of the parent to cover; null for all of it.</param>
    public readonly record struct DisplayConfig(
        bool showModalBg = false,
        float modalBgAlpha = 0.8f,
        Node? loaderRect = null
    )
    {
        /// <summary>
        /// The look of the waiting sign after the player has asked for something, such as a purchase.
        /// </summary>
        public static DisplayConfig Waiting { get; } = new(showModalBg: true, modalBgAlpha: 0.6f);
    }
}
