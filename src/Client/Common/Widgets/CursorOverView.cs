namespace Kestrune.Client.Common;

/// <summary>Shows a hand as the pointer over a node that can be clicked, though it isn't a button.</summary>
public sealed class CursorOverView : Component, ICursor
{
    public CursorShape? Cursor => CursorShape.Hand;
}
