namespace Kestrune.Client.Common;

/// <summary>The pointer is a hand over something that can be clicked though it is no button.</summary>
public sealed class CursorOverView : Component, ICursor
{
    public CursorShape? Cursor => CursorShape.Hand;
}
