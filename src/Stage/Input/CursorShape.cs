namespace Kestrune.Stage;

public enum CursorShape
{
    Arrow,
    Hand,
    Text,
    Move,
    Forbidden,
}

/// <summary>A component over which the cursor has another shape.</summary>
public interface ICursor
{
    /// <summary>Null leaves it to those above.</summary>
    CursorShape? Cursor { get; }
}
