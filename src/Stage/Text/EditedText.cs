using System.Globalization;

namespace Kestrune.Stage;

/// <summary>A text in a field, with its caret and its selection.</summary>
internal sealed class EditedText
{
    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>The end of the selection opposite the caret; equal to the caret when nothing is selected.</summary>
    public int Anchor { get; private set; }

    public int Start => Math.Min(Caret, Anchor);

    public int End => Math.Max(Caret, Anchor);

    public bool HasSelection => Caret != Anchor;

    public string Selected => Text[Start..End];

    public void Replace(string text)
    {
        Text = text;
        Caret = Anchor = text.Length;
    }

    /// <summary>Puts a text in the place of the selection, or at the caret when nothing is selected.</summary>
    public void Insert(string text)
    {
        var start = Start;
        Text = Text[..start] + text + Text[End..];
        Caret = Anchor = start + text.Length;
    }

    public void MoveTo(int index, bool select = false)
    {
        Caret = Math.Clamp(index, 0, Text.Length);
        if (!select)
            Anchor = Caret;
    }

    public void Select(int start, int end)
    {
        MoveTo(start);
        MoveTo(end, select: true);
    }

    public void SelectWord(int index) => Select(WordStart(Math.Min(index + 1, Text.Length)), WordEnd(index));

    /// <summary>Deletes the selection or, if there is none, the text between the caret and an index.</summary>
    public void DeleteTo(int index)
    {
        if (!HasSelection)
            MoveTo(index, select: true);
        Insert("");
    }

    /// <summary>The index after the next character or word. What people see as one character may consist of several.</summary>
    public int After(int index, bool word)
    {
        if (word)
            return WordEnd(index);
        return index + (index < Text.Length ? StringInfo.GetNextTextElementLength(Text, index) : 0);
    }

    public int Before(int index, bool word) =>
        word ? WordStart(index) : StringInfo.ParseCombiningCharacters(Text).LastOrDefault(i => i < index);

    private int WordStart(int index)
    {
        while (index > 0 && !IsInWord(index - 1))
            index--;
        while (index > 0 && IsInWord(index - 1))
            index--;
        return index;
    }

    private int WordEnd(int index)
    {
        while (index < Text.Length && !IsInWord(index))
            index++;
        while (index < Text.Length && IsInWord(index))
            index++;
        return index;
    }

    /// <summary>Whether the character at an index belongs to a word, as all but spaces and punctuation do.</summary>
    private bool IsInWord(int index) => !char.IsWhiteSpace(Text[index]) && !char.IsPunctuation(Text[index]);
}
