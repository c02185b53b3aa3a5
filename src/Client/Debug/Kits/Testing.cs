namespace Kestrune.Client.Debug;

/// <summary>The node that holds all testers.</summary>
public static class Testing
{
    public static Node testingParent =>
        Scene.Current.Root.Child(nameof(Testing)) ?? new Node(nameof(Testing), Scene.Current.Root);
}
