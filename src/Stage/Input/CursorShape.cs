namespace Kestrune.Stage;

/// <summary>The shapes that the mouse cursor can have. The system draws them.</summary>
public enum CursorShape
{
    Arrow,
    Hand,
    Text,
    Move,
    Forbidden,
}

/// <summary>A component that changes the shape of the mouse cursor over it.</summary>
public interface ICursor
{
    /// <summary>The cursor's shape; null leaves the choice to the nodes above.</summary>
    CursorShape? Cursor { get; }
}
