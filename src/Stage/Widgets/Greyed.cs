/*
 * Swaps the colours of the texts and pictures at a control's node when its state becomes disabled,
 * keeping the previous ones in two dictionaries from which they are restored once it is usable
 * again.
 */
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Greys the texts and fades the pictures of a control that can't be used.</summary>
public sealed class Greyed : Component, IStateLook
{
    private static readonly SKColor Grey = Css.Color("#9fb2b8");

    private readonly Dictionary<Label, TextStyle> _texts = [];
    private readonly Dictionary<Picture, SKColor> _pictures = [];
    private bool _isGrey;

    void IStateLook.Show(ControlState state)
    {
        var isGrey = state.HasFlag(ControlState.Disabled);
        // A control also reports changes of hover, press or focus, and greying twice in a row
        // would save the grey as the look to restore.
        if (isGrey == _isGrey)
            return;
        _isGrey = isGrey;
        if (isGrey)
            TakeColour();
        else
            GiveBack();
    }

    private void TakeColour()
    {
        foreach (var label in Node.FindAll<Label>(includeInactive: true))
        {
            _texts[label] = label.TextStyle;
            label.TextStyle = label.TextStyle with { Color = Grey, Gradient = null, Shadows = [] };
        }
        foreach (var picture in Node.FindAll<Picture>(includeInactive: true))
        {
            _pictures[picture] = picture.Color;
            picture.Color = picture.Color.Faded(.45f);
        }
    }

    private void GiveBack()
    {
        // Whatever was set on these while they were grey is overwritten by the saved look.
        foreach (var (label, style) in _texts)
            label.TextStyle = style;
        foreach (var (picture, color) in _pictures)
            picture.Color = color;
        _texts.Clear();
        _pictures.Clear();
    }
}
