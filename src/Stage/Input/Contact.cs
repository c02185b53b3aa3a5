using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>The state of the mouse or of one finger: where it is, and over which nodes.</summary>
internal sealed class Contact
{
    private List<Receivers<IPointerHover>> _over = [];

    public SKPoint Position { get; set; }

    /// <summary>
    /// Tells components that the pointer has entered or left them. The pointer can be over several nodes at once, one inside the
    /// other.
    /// </summary>
    public void Look(PointerEvent e, Press? press)
    {
        var before = _over;
        _over = Receivers<IPointerHover>.AllAbove(e.Hit).Where(r => press?.Holds(r.Node!) != false).ToList();
        foreach (var left in before)
            if (!_over.Exists(r => r.Node == left.Node))
                left.Finish(h => h.OnPointerExit(e));
        for (var i = _over.Count - 1; i >= 0; i--)
            if (!before.Exists(r => r.Node == _over[i].Node))
                _over[i].Call(h => h.OnPointerEnter(e));
    }
}
