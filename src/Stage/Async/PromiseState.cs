namespace Kestrune.Stage;

public enum PromiseState
{
    Pending = 0,
    Rejected = 1,
    Resolved = 2,
}
