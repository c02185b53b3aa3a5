using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>
/// Extends some nodes to the edges of the window. Screens are laid out in a size that fits into every window, so the
/// window can have strips around them.
/// </summary>
public sealed class SafeZoneManager
{
    private readonly EventSync _doLayout;
    private readonly List<IgnoreSafeZone> _elements = [];
    private readonly HashSet<Node> _dirtyElements = [];

    /// <summary>The widths of the window's strips to the left (X) and to the right (Y) of the screens.</summary>
    private SKPoint _horizontalUnits;

    /// <summary>The heights of the window's strips below (X) and above (Y) the screens.</summary>
    private SKPoint _verticalUnits;

    /// <summary>Whether nodes have been extended before, so that they may have to shrink again.</summary>
    private bool _isApplied;

    private SafeZoneManager() => _doLayout = new(Layout);

    public static SafeZoneManager instance => Scene.Current.Single(() => new SafeZoneManager());

    public void AddElement(IgnoreSafeZone element)
    {
        if (_elements.Contains(element))
            return;
        _elements.Add(element);
        _dirtyElements.Add(element.Node);
        _doLayout.Invoke();
    }

    public void RemoveElement(IgnoreSafeZone element)
    {
        _elements.Remove(element);
        // In a window without strips nothing is laid out, and closed views would be kept here for ever.
        _dirtyElements.Remove(element.Node);
    }

    public void HandleResize(SKPoint horizontalUnits, SKPoint verticalUnits)
    {
        (_horizontalUnits, _verticalUnits) = (horizontalUnits, verticalUnits);
        _dirtyElements.Clear();
        _dirtyElements.UnionWith(_elements.Select(element => element.Node));
        _doLayout.Invoke();
    }

    public void Layout()
    {
        if (!_isApplied && _horizontalUnits == default && _verticalUnits == default)
            return;
        _isApplied = true;
        foreach (var element in _dirtyElements)
            Stretch(element);
        _dirtyElements.Clear();
    }

    private void Stretch(Node element)
    {
        var (left, right) = (_horizontalUnits.X, _horizontalUnits.Y);
        var (bottom, top) = (_verticalUnits.X, _verticalUnits.Y);
        var (min, max) = (element.AnchorMin, element.AnchorMax);
        if (min == default && max == new SKPoint(1, 1))
        {
            element.Stretch(-left, -top, -right, -bottom);
        }
        else if (min.X == 0 && max.X == 1)
        {
            element.SizeDelta = new SKSize(left + right, element.SizeDelta.Height);
            element.Position = new SKPoint((left + right) * element.Pivot.X - left, element.Position.Y);
        }
        else
        {
            Bg.ReportError($"havent added an impl to this anchor config. min:{min} max:{max}");
        }
    }
}
