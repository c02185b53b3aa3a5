namespace Kestrune.Stage;

/// <summary>Whether an operation is still running, has failed or has succeeded.</summary>
public enum PromiseState
{
    Pending = 0,
    Rejected = 1,
    Resolved = 2,
}
