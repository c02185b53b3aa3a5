namespace Kestrune.Stage;

/// <summary>A field for typing text. It draws only the text; the panel behind it is separate.</summary>
public sealed partial class TextInput : Graphic, ITextTarget, IPointerPress, IPointerDrag, ICursor
{
    private readonly EditedText _edited = new();

    /// <summary>Raised with the new text when the player has changed it.</summary>
    public Signal<string> OnChange { get; } = new();

    /// <summary>Raised with the text when the player presses Enter.</summary>
    public Signal<string> OnSubmit { get; } = new();

    public string Text
    {
        get => _edited.Text;
        set
        {
            if (_edited.Text == value)
                return;
            _edited.Replace(value);
            Refresh();
        }
    }

    /// <summary>The most characters that the field accepts; 0 for no limit.</summary>
    public int MaxLength { get; set; }

    /// <summary>Changes text that is typed or pasted before it is inserted; null for no filter.</summary>
    public Func<string, string>? Filter { get; set; }

    public bool Interactable { get; set; } = true;

    public bool IsFocused { get; private set; }

    public bool CanFocus => Interactable && IsLive;

    public CursorShape? Cursor => Interactable ? CursorShape.Text : null;

    public void Focus() => Scene.System<Keyboard>().Focus(this);

    public void SelectAll()
    {
        _edited.Select(0, Text.Length);
        Refresh();
    }

    public void OnFocus()
    {
        IsFocused = true;
        Refresh();
    }

    public void OnBlur()
    {
        IsFocused = false;
        _composition = "";
        _edited.MoveTo(_edited.Caret);
        Refresh();
    }

    public void OnText(string text)
    {
        _composition = "";
        Edit(() => _edited.Insert(Fitting(text)));
    }

    public void OnComposition(string text, int start, int length)
    {
        if (text.Length > 0 && _edited.HasSelection)
            Edit(() => _edited.Insert(""));
        _composition = text;
        _compositionCaret = start < 0 ? text.Length : Math.Min(start + Math.Max(length, 0), text.Length);
        Refresh();
    }

    public bool OnKey(KeyStroke stroke)
    {
        // While a text is being composed, the keys belong to the input method.
        if (_composition.Length > 0)
            return true;
        var (caret, select) = (_edited.Caret, stroke.Shift);
        // On a Mac, Command with an arrow key moves to the start or end of the text; elsewhere, Ctrl moves by words.
        var whole = stroke.Command && !stroke.Word;
        switch (stroke.Key)
        {
            case Key.Left or Key.Right:
                var forward = (stroke.Key == Key.Right) != Layout.IsRightToLeft;
                if (whole)
                    Move(forward ? Text.Length : 0, select);
                else if (_edited.HasSelection && !select)
                    Move(forward ? _edited.End : _edited.Start, false);
                else
                    Move(forward ? _edited.After(caret, stroke.Word) : _edited.Before(caret, stroke.Word), select);
                return true;
            case Key.Home or Key.End:
                Move(stroke.Key == Key.End ? Text.Length : 0, select);
                return true;
            case Key.Backspace:
                Edit(() => _edited.DeleteTo(_edited.Before(caret, stroke.Word)));
                return true;
            case Key.Delete:
                Edit(() => _edited.DeleteTo(_edited.After(caret, stroke.Word)));
                return true;
            case Key.Enter:
                OnSubmit.Raise(Text);
                return true;
            case Key.A when stroke.Command:
                SelectAll();
                return true;
            case Key.C or Key.X when stroke.Command:
                Copy(cut: stroke.Key == Key.X);
                return true;
            case Key.V when stroke.Command:
                Edit(() => _edited.Insert(Fitting(Scene.System<Clipboard>().Text)));
                return true;
            default:
                // Keys that also produce text must not trigger shortcuts of the components above.
                return !stroke.Command && stroke.Key is Key.Space or (>= Key.A and <= Key.Z);
        }
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (!Interactable)
            return;
        var index = IndexAt(e.Position);
        if (e.Clicks == 1)
            _edited.MoveTo(index);
        else if (e.Clicks == 2)
            _edited.SelectWord(index);
        else
            _edited.Select(0, Text.Length);
        Refresh();
    }

    public bool WantsDrag(PointerEvent e) => IsFocused;

    public void OnBeginDrag(PointerEvent e) { }

    public void OnDrag(PointerEvent e) => Move(IndexAt(e.Position), select: true);

    public void OnEndDrag(PointerEvent e) { }

    private void Move(int index, bool select)
    {
        _edited.MoveTo(index, select);
        Refresh();
    }

    private void Edit(Action edit)
    {
        var before = Text;
        edit();
        Refresh();
        if (Text != before)
            OnChange.Raise(Text);
    }

    private void Copy(bool cut)
    {
        if (!_edited.HasSelection)
            return;
        Scene.System<Clipboard>().Text = _edited.Selected;
        if (cut)
            Edit(() => _edited.Insert(""));
    }

    /// <summary>
    /// What the field accepts of a new text: one line, changed by the filter, and no longer than there is room for.
    /// </summary>
    private string Fitting(string text)
    {
        text = text.ReplaceLineEndings(" ");
        text = string.Concat(text.Where(c => !char.IsControl(c)));
        text = Filter?.Invoke(text) ?? text;
        var room = MaxLength > 0 ? MaxLength - (Text.Length - _edited.Selected.Length) : int.MaxValue;
        if (text.Length <= room)
            return text;
        room = Math.Max(0, room);
        return text[..(room > 0 && char.IsHighSurrogate(text[room - 1]) ? room - 1 : room)];
    }
}
